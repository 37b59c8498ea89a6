const LONGEST_TIMER_MS = 2 ** 31 - 1;

/** Runs at a moment that may be months away, where a timer alone would fire at once. Answers with the way to stop it. */
export function runAt(time: number, action: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    const left = Math.max(0, time - Date.now());
    timer = setTimeout(left > LONGEST_TIMER_MS ? wait : action, Math.min(left, LONGEST_TIMER_MS));
  };
  wait();
  return () => clearTimeout(timer);
}
