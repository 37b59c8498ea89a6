/** Sound is recognised so much faster than it was spoken, as long as nothing better is known. */
const USUAL_PACE = 5;
const MEASURED_MS = 5000;

/** Tells how long it takes until so much sound has its words; how fast that goes shows as it goes on. */
export function createFinishingTime() {
  let begun: { at: number; soundMs: number } | null = null;
  return (soundMs: number | null): number | null => {
    if (soundMs === null) {
      begun = null;
      return null;
    }
    const now = performance.now();
    begun ??= { at: now, soundMs };
    const doneMs = begun.soundMs - soundMs;
    const tookMs = now - begun.at;
    const pace = doneMs > 0 && tookMs >= MEASURED_MS ? doneMs / tookMs : USUAL_PACE;
    return soundMs / pace;
  };
}
