/** Plays a sound to its end, or for as long as it is let. */
export async function playSound(audio: HTMLAudioElement, sound: Blob, rate = 1): Promise<void> {
  const url = URL.createObjectURL(sound);
  const over = new AbortController();
  try {
    await new Promise<void>((resolve) => {
      const listen = (name: string, listener: () => void) =>
        audio.addEventListener(name, listener, { signal: over.signal });
      listen("ended", resolve);
      listen("error", resolve);
      // The sound before may only now tell that it has paused.
      listen("pause", () => audio.paused && resolve());
      audio.src = url;
      audio.defaultPlaybackRate = rate;
      audio.playbackRate = rate;
      audio.play().catch(() => resolve());
    });
  } finally {
    over.abort();
    URL.revokeObjectURL(url);
  }
}
