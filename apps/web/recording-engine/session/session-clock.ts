import type { ClockReading } from "../../kept-here/kept-database";
import type { SteadyClock } from "./steady-clock";

/** What begins so soon after other sound joins it: so far apart are two looks at the clock. */
const JOIN_MS = 20;
/** Sound that is on its way comes sooner, even on a busy computer. */
const LATE_MS = 3000;

/**
 * The time in the meeting, by which everybody names its moments: 0 at the first sound. Only a pause that somebody has
 * pressed stops it. Whatever else keeps the meeting from being heard leaves a jump, so a jump always means that
 * something is missing.
 */
export function createSessionClock(clock: SteadyClock, onSet: () => void) {
  /** What it read then, or reads as long as it stands. */
  let readMs = 0;
  let since: number | null = null;
  /** Nothing that is still to come lies before this. */
  let heardMs = 0;

  const readingAt = (moment: number): number => (since === null ? readMs : readMs + (moment - since));
  const now = () => readingAt(clock.now());

  return {
    now,
    /** For a later page; none as long as nobody else would understand it. */
    get reading(): ClockReading | undefined {
      if (since === null) return { readMs, atMs: null };
      const { sharedMs } = clock;
      return sharedMs === null ? undefined : { readMs: now(), atMs: sharedMs };
    },
    /** Others know the meeting up to a time, and it may have gone on since. Answers with how much nobody has heard. */
    continueFrom(knownMs: number, nowMs = knownMs): number {
      heardMs = Math.max(heardMs, knownMs);
      readMs += Math.max(0, nowMs - now());
      onSet();
      return Math.max(0, nowMs - heardMs);
    },
    /** Sound is being taken, and has been for so long: the clock runs since then. Answers with the time of its beginning. */
    soundBegins(agoMs = 0): number {
      const moment = clock.now() - agoMs;
      since ??= moment;
      const readsMs = readingAt(moment);
      const startMs = readsMs < heardMs + JOIN_MS ? heardMs : readsMs;
      readMs += startMs - readsMs;
      onSet();
      return startMs;
    },
    hear(untilMs: number): void {
      heardMs = Math.max(heardMs, untilMs);
    },
    /** It stands where the sound has ended: what comes after the pause joins that. */
    pause(): void {
      readMs = now() - heardMs < LATE_MS ? heardMs : now();
      since = null;
      onSet();
    },
  };
}

export type SessionClock = ReturnType<typeof createSessionClock>;
