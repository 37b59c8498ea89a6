/**
 * Milliseconds that no change of the system's time can move. The page's own clock may stand still while the computer
 * sleeps; whoever hears of the sleep adds it.
 */
export function createSteadyClock() {
  let sleptMs = 0;
  let suspendedAt: { wall: number; steady: number } | null = null;

  return {
    now: () => performance.now() + sleptMs,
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
