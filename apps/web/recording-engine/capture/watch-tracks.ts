const SOURCE_MUTE_MS = 10_000;

export interface TrackEvents {
  /** Whether the sound of these tracks is recorded right now. */
  isInUse(): boolean;
  onChange(): void;
  onEnded(): void;
  onMuted(muted: boolean): void;
  /** Muted for so long that nobody should wait any longer. */
  onGivenUp(): void;
}

/** Follows what the platform does to the tracks of a source. Answers with the way to stop. */
export function watchTracks(stream: MediaStream, events: TrackEvents): () => void {
  const ends = stream.getTracks().map((track) => watchTrack(track, events));
  return () => {
    for (const end of ends) end();
  };
}

function watchTrack(track: MediaStreamTrack, events: TrackEvents): () => void {
  let muteTimer: ReturnType<typeof setTimeout> | undefined;

  const endMute = () => {
    if (muteTimer === undefined) return;
    clearTimeout(muteTimer);
    muteTimer = undefined;
    events.onMuted(false);
  };
  const ended = () => {
    endMute();
    events.onChange();
    if (events.isInUse()) events.onEnded();
  };
  const muted = () => {
    events.onChange();
    if (!events.isInUse() || muteTimer !== undefined) return;
    events.onMuted(true);
    muteTimer = setTimeout(() => {
      endMute();
      if (events.isInUse()) events.onGivenUp();
    }, SOURCE_MUTE_MS);
  };

  track.addEventListener("ended", ended);
  if (track.kind === "audio") {
    track.addEventListener("mute", muted);
    track.addEventListener("unmute", endMute);
  }
  return () => {
    endMute();
    track.removeEventListener("ended", ended);
    track.removeEventListener("mute", muted);
    track.removeEventListener("unmute", endMute);
  };
}
