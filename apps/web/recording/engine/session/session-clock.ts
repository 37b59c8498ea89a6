import type { SteadyClock } from "./steady-clock";

/** The time in the meeting: 0 at its first sound, and going on where the stored transcript ends. */
export function createSessionClock(clock: SteadyClock) {
  let base = clock.now();
  let offset = 0;
  let isFresh = true;

  return {
    /** What the service knows of the meeting, at every claim. */
    continueFrom(storedMs: number, isNew: boolean): void {
      if (!isNew) isFresh = false;
      offset = Math.max(offset, storedMs - (clock.now() - base));
    },
    /** A new meeting begins with its first sound, not with the preparations for it. */
    captureStarts(): void {
      if (isFresh) {
        base = clock.now();
        offset = 0;
      }
      isFresh = false;
    },
    now: () => offset + clock.now() - base,
  };
}

export type SessionClock = ReturnType<typeof createSessionClock>;
