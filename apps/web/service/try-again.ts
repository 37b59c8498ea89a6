export const sleep = (ms: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms));

interface Patience {
  /** Between one try and the next; with the last of them its failure counts. */
  waitsMs: readonly number[];
  mayPass(error: unknown): boolean;
  /** Nobody wants it any longer. */
  signal?: AbortSignal;
}

/** Does something that can fail for a moment. */
export async function tryAgain<T>(
  work: () => Promise<T>,
  { waitsMs, mayPass, signal }: Patience,
): Promise<T> {
  for (const ms of waitsMs) {
    try {
      return await work();
    } catch (error) {
      if (signal?.aborted || !mayPass(error)) throw error;
    }
    await sleep(ms);
    signal?.throwIfAborted();
  }
  return work();
}
