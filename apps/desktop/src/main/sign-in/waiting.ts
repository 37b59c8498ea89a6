/** Ends early, without a failure, when `signal` fires. */
export const sleep = (ms: number, signal?: AbortSignal): Promise<void> =>
  new Promise((resolve) => {
    const done = () => {
      clearTimeout(timer);
      signal?.removeEventListener("abort", done);
      resolve();
    };
    const timer = setTimeout(done, signal?.aborted ? 0 : ms);
    signal?.addEventListener("abort", done, { once: true });
  });

/** Waits for work that nobody depends on, but no longer than this. It may go on alone, and may fail. */
export const within = async (work: Promise<unknown>, timeoutMs: number): Promise<void> => {
  const finished = new AbortController();
  const end = () => finished.abort();
  work.then(end, end);
  await sleep(timeoutMs, finished.signal);
};
