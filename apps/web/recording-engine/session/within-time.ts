import { whileWanted } from "./while-wanted";

/** Fails with the code when the work takes longer, and tells the work with the signal that nobody waits for it. */
export async function withinTime<T>(
  work: (tooLate: AbortSignal) => Promise<T>,
  ms: number,
  code: string,
): Promise<T> {
  const end = new AbortController();
  const timer = setTimeout(() => end.abort(new Error(code)), ms);
  try {
    return await whileWanted(end.signal, work(end.signal));
  } finally {
    clearTimeout(timer);
  }
}
