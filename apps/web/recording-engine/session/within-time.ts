/** Fails with the code when the work takes longer, and tells the work with the signal that nobody waits for it. */
export async function withinTime<T>(
  work: (tooLate: AbortSignal) => Promise<T>,
  ms: number,
  code: string,
): Promise<T> {
  const end = new AbortController();
  const tooLate = new Promise<never>((_, reject) => {
    end.signal.addEventListener("abort", () => reject(end.signal.reason));
  });
  const timer = setTimeout(() => end.abort(new Error(code)), ms);
  try {
    return await Promise.race([work(end.signal), tooLate]);
  } finally {
    clearTimeout(timer);
  }
}
