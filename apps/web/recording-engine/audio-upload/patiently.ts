import { retryDelay } from "../session/retry-delay";
import { isRetryable } from "./is-retryable";

export const RETRY_MS = 2_000;
const LONGEST_RETRY_MS = 30_000;
const TRIES = 10;

export const sleep = (ms: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms));

/** Some minutes of trouble at the very end must not cost the whole recording. */
export async function patiently<Answer>(request: () => Promise<Answer>): Promise<Answer> {
  for (let tries = 1; ; tries += 1) {
    try {
      return await request();
    } catch (error) {
      if (tries === TRIES || !isRetryable(error)) throw error;
      await sleep(retryDelay(tries - 1, LONGEST_RETRY_MS));
    }
  }
}
