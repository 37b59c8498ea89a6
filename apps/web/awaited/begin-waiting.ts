import { ofSession } from "../lib/of-session";

/** By meeting */
const waits = ofSession(
  () => new Map<string, AbortController>(),
  (all) => {
    for (const wait of all.values()) wait.abort();
  },
);

/**
 * For whoever waits for something that the service makes of a meeting. The waiting goes on when its page is left, so
 * that the member can be called back; it ends when the signal fires: with the session, or when a page takes it over.
 */
export function beginWaiting(sessionId: string): AbortSignal {
  const own = waits();
  own.get(sessionId)?.abort();
  const wait = new AbortController();
  own.set(sessionId, wait);
  return wait.signal;
}
