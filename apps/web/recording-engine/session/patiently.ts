import { isPassing } from "./failures";

const RETRY_DELAYS_MS = [300, 500, 1000, 1500];

/** For somebody who has just pressed a button: a bad network is no reason to press it again. */
export async function patiently<Answer>(signal: AbortSignal, work: () => Promise<Answer>): Promise<Answer> {
  for (const delay of RETRY_DELAYS_MS) {
    try {
      return await work();
    } catch (error) {
      if (signal.aborted || !isPassing(error)) throw error;
      await new Promise((resolve) => setTimeout(resolve, delay));
    }
  }
  return work();
}
