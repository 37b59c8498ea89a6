/** A single capture time may be off by seconds; this many together are not. */
const WINDOW_FRAMES = 50;
const LEARNING_WINDOWS = 10;
const SMALLEST_GAP_MS = 100;
/** Two clocks never agree quite; a window's worth of that must not add up until it looks like a gap. */
const DRIFT_MS = 1;

/**
 * Compares how much sound a source gave with the times at which it was captured, and so finds what the platform lost
 * without a word. Answers with the milliseconds that are missing.
 */
export function createContinuityCheck(): (capturedMs: number, durationMs: number) => number {
  let heardMs = 0;
  let leads: number[] = [];
  let windows = 0;
  /** How far the capture times run ahead of the sound when nothing is missing. */
  let usualLead = Number.NEGATIVE_INFINITY;

  return (capturedMs, durationMs) => {
    leads.push(capturedMs - heardMs);
    heardMs += durationMs;
    if (leads.length < WINDOW_FRAMES) return 0;
    const lead = median(leads);
    const gap = lead - usualLead;
    leads = [];
    windows += 1;
    if (windows <= LEARNING_WINDOWS) {
      // A computer that is busy with the start delivers late, with times that are too early.
      usualLead = Math.max(usualLead, lead);
      return 0;
    }
    if (gap > SMALLEST_GAP_MS) {
      usualLead = lead;
      return gap;
    }
    usualLead += Math.max(-DRIFT_MS, Math.min(DRIFT_MS, gap));
    return 0;
  };
}

const median = (values: number[]): number =>
  values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] as number;
