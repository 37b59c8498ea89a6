import { mayPass, refusalOf } from "./refusal";
import { tryAgain } from "./try-again";

const WAITS_MS = [0, 200, 500];

/** Who has waited in vain waits no second time. */
function isWorthIt(error: unknown): boolean {
  const refusal = refusalOf((error as Error).cause ?? error);
  return mayPass(refusal) && !(refusal.kind === "noAnswer" && refusal.hasTimedOut);
}

/**
 * For one request that much depends on: a few failures are no reason to begin again with all that led to it, where every
 * second one would fail once more. `signal`: nobody wants the answer any longer.
 */
export const askAgain = <T>(ask: () => Promise<T>, signal?: AbortSignal): Promise<T> =>
  tryAgain(ask, { waitsMs: WAITS_MS, mayPass: isWorthIt, signal });
