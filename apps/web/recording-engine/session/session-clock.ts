import type { SteadyClock } from "./steady-clock";

/** The time in the meeting: 0 at its first sound, and going on where the stored transcript ends. */
export function createSessionClock(clock: SteadyClock) {
  let base = clock.now();
  let offset = 0;
  let isFresh = true;
  /** Where the service's part of the meeting ends. */
  let storedEndMs = 0;
  const now = () => offset + clock.now() - base;

  return {
    /** What the service knows of the meeting, at every claim. */
    continueFrom(storedMs: number, isNew: boolean): void {
      if (!isNew) isFresh = false;
      storedEndMs = Math.max(storedEndMs, storedMs);
      offset = Math.max(offset, storedMs - (clock.now() - base));
    },
    /**
     * A new meeting begins with its first sound, not with the preparations for it. Answers with the time of the sound,
     * which may have begun some time ago, but never before the end of what is stored.
     */
    captureStarts(agoMs: number): number {
      if (isFresh) {
        base = clock.now() - agoMs;
        offset = 0;
      } else offset += Math.max(0, storedEndMs - (now() - agoMs));
      isFresh = false;
      return now() - agoMs;
    },
    now,
  };
}

export type SessionClock = ReturnType<typeof createSessionClock>;
