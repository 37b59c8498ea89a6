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

/** The result of work that nobody depends on, if it comes in time. The work may go on alone, and may fail. */
export const within = async <T>(work: Promise<T>, timeoutMs: number): Promise<T | undefined> => {
  const finished = new AbortController();
  let result: T | undefined;
  const end = () => finished.abort();
  work
    .then((value) => {
      result = value;
    })
    .then(end, end);
  await sleep(timeoutMs, finished.signal);
  return result;
};
