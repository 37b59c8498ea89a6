import { mayPass, refusalOf } from "./refusal";

const AGAIN_MS = [0, 200, 500];

/** Who has waited in vain waits no second time. */
function isWorthIt(error: unknown): boolean {
  const refusal = refusalOf(error);
  return mayPass(refusal) && !(refusal.kind === "noAnswer" && refusal.hasTimedOut);
}

/**
 * For one request that much depends on: a few failures are no reason to begin again with all that led to it, where every
 * second one would fail once more. `signal`: nobody wants the answer any longer.
 */
export async function askAgain<T>(ask: () => Promise<T>, signal?: AbortSignal): Promise<T> {
  for (const delay of AGAIN_MS) {
    try {
      return await ask();
    } catch (error) {
      if (!isWorthIt((error as Error).cause ?? error)) throw error;
      await new Promise((resolve) => setTimeout(resolve, delay));
      signal?.throwIfAborted();
    }
  }
  return ask();
}
