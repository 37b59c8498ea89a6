const PRESENCE_BLOCK_MS = 600_000;
const PRESENCE_THRESHOLD = 0.3;
/** A timer that comes late, after a sleep for instance, says nothing about the time between. */
const PRESENCE_MAX_TICK_MS = 5_000;

export type PresenceSignal = "ask" | "remind" | "clear";

export interface PresenceDetector {
  tick(level: number, elapsedMs: number): PresenceSignal | null;
  /** Somebody is there. */
  confirm(): void;
  readonly asking: boolean;
}

/** Notices when a meeting has become much quieter than it used to be, as after everybody has left. */
export function createPresenceDetector({
  blockMs = PRESENCE_BLOCK_MS,
  threshold = PRESENCE_THRESHOLD,
  maxTickMs = PRESENCE_MAX_TICK_MS,
} = {}): PresenceDetector {
  let state: "idle" | "asking" | "confirmed" = "idle";
  let block = { sum: 0, ticks: 0, ms: 0 };
  const before = { sum: 0, ticks: 0 };

  function endBlock(): PresenceSignal | null {
    const usual = before.ticks > 0 ? before.sum / before.ticks : 0;
    const now = block.sum / block.ticks;
    before.sum += block.sum;
    before.ticks += block.ticks;
    block = { sum: 0, ticks: 0, ms: 0 };
    if (usual <= 0) return null;
    if (now / usual >= threshold) {
      const wasAsking = state === "asking";
      state = "idle";
      return wasAsking ? "clear" : null;
    }
    if (state === "confirmed") return null;
    const signal = state === "idle" ? "ask" : "remind";
    state = "asking";
    return signal;
  }

  return {
    tick(level, elapsedMs) {
      block.sum += level;
      block.ticks += 1;
      block.ms += Math.min(Math.max(0, elapsedMs), maxTickMs);
      return block.ms < blockMs ? null : endBlock();
    },
    confirm() {
      if (state === "asking") state = "confirmed";
    },
    get asking() {
      return state === "asking";
    },
  };
}
