/**
 * Milliseconds that no change of the system's time can move. The page's own clock may stand still while the computer
 * sleeps; whoever hears of the sleep adds it.
 */
export function createSteadyClock() {
  let sleptMs = 0;
  let suspendedAt: { wall: number; steady: number } | null = null;
  let aheadMs: number | null = null;
  const now = () => performance.now() + sleptMs;

  return {
    now,
    /** By the clock of the service, the only one that all devices share; null until it has told its time. */
    get sharedMs(): number | null {
      return aheadMs === null ? null : now() + aheadMs;
    },
    /** The service has told what it was at a moment of this clock. */
    setShared(ms: number, moment: number): void {
      aheadMs = ms - moment;
    },
    suspend(): void {
      suspendedAt ??= { wall: Date.now(), steady: performance.now() };
    },
    resume(): void {
      if (!suspendedAt) return;
      const elapsed = Date.now() - suspendedAt.wall;
      sleptMs += Math.max(0, elapsed - (performance.now() - suspendedAt.steady));
      suspendedAt = null;
    },
  };
}

export type SteadyClock = ReturnType<typeof createSteadyClock>;
