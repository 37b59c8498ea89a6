/** By meeting */
const waits = new Map<string, AbortController>();

/**
 * For whoever waits for something that the service makes of a meeting. The waiting goes on when its page is left, so
 * that the member can be called back; it ends when the signal fires: with the session, or when a page takes it over.
 */
export function beginWaiting(sessionId: string): AbortSignal {
  waits.get(sessionId)?.abort();
  const wait = new AbortController();
  waits.set(sessionId, wait);
  return wait.signal;
}

export function endAllWaiting(): void {
  for (const wait of waits.values()) wait.abort();
  waits.clear();
}
