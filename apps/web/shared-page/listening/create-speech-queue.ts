/** What has waited longer is left out when there is something newer. */
const STALE_MS = 8000;
/** What has waited longer is read faster. */
const LATE_MS = 4000;
const FAST_RATE = 1.25;

export interface SpeechEntry {
  /** Reads it to its end; a failure leaves it out. */
  read: (rate: number, signal: AbortSignal) => Promise<void>;
  /** It is its turn. */
  onTurn: () => void;
}

/** Reads one thing after the other, and keeps up with a fast meeting. */
export function createSpeechQueue({ onPause }: { onPause: () => void }) {
  const waiting: (SpeechEntry & { since: number })[] = [];
  const over = new AbortController();
  const { signal } = over;
  /** Whoever stops doesn't wait for a sound that is still on its way. */
  const ended = new Promise<void>((resolve) => {
    signal.addEventListener("abort", () => resolve());
  });
  let isReading = false;

  const next = () => {
    while (waiting.length > 1 && Date.now() - (waiting[0]?.since ?? 0) > STALE_MS) waiting.shift();
    return waiting.shift();
  };
  async function readAll(): Promise<void> {
    if (isReading) return;
    isReading = true;
    for (let entry = next(); entry; entry = next()) {
      const isLate = waiting.length > 0 || Date.now() - entry.since > LATE_MS;
      entry.onTurn();
      await Promise.race([entry.read(isLate ? FAST_RATE : 1, signal).catch(() => {}), ended]);
      if (signal.aborted) return;
      onPause();
    }
    isReading = false;
  }
  return {
    add(entries: readonly SpeechEntry[]): void {
      if (signal.aborted) return;
      const since = Date.now();
      waiting.push(...entries.map((entry) => ({ ...entry, since })));
      void readAll();
    },
    dispose: () => over.abort(),
  };
}
