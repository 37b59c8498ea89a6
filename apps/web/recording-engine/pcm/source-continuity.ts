/** A single time may be off by seconds; this many together are not. */
const WINDOW_FRAMES = 50;
const SMALLEST_GAP_MS = 100;
/** Two clocks never agree quite; a window's worth of that must not add up until it looks like a gap. */
const DRIFT_MS = 0.2;
const DOUBTFUL_WINDOWS = 2;

/**
 * Compares how much sound a source gave with the times at which it was captured and at which it came, and so finds what
 * the platform lost without a word. Either time alone may be wrong on a busy computer. Answers with the milliseconds
 * that are missing.
 */
export function createContinuityCheck(): (capturedMs: number, durationMs: number, nowMs: number) => number {
  let heardMs = 0;
  let leads: number[] = [];
  let lag = Number.POSITIVE_INFINITY;
  let doubts = 0;
  /** How far both times run ahead of the sound when nothing is missing. */
  let usual: { lead: number; lag: number } | null = null;

  function judge(lead: number, lag: number): number {
    usual ??= { lead, lag };
    const gap = lead - usual.lead;
    if (Math.min(gap, lag - usual.lag) > SMALLEST_GAP_MS) {
      usual = { lead, lag };
      return gap;
    }
    usual.lag = Math.min(lag, usual.lag + DRIFT_MS);
    doubts = gap > SMALLEST_GAP_MS ? doubts + 1 : 0;
    // Nothing is missing: it was the times before that were wrong.
    if (doubts > DOUBTFUL_WINDOWS) usual.lead = lead;
    else if (doubts === 0) usual.lead += Math.max(-DRIFT_MS, Math.min(DRIFT_MS, gap));
    return 0;
  }

  return (capturedMs, durationMs, nowMs) => {
    leads.push(capturedMs - heardMs);
    lag = Math.min(lag, nowMs - heardMs);
    heardMs += durationMs;
    if (leads.length < WINDOW_FRAMES) return 0;
    const missing = judge(median(leads), lag);
    leads = [];
    lag = Number.POSITIVE_INFINITY;
    return missing;
  };
}

const median = (values: number[]): number =>
  values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] as number;
