export const SCROLL_RESTORE_TIMEOUT_MS = 3000;
/** Whoever takes hold of the page keeps it where it is. */
const scrollRestoreCancelEvents = ["wheel", "touchstart", "mousedown", "keydown"] as const;

/** Attempts something with every frame until it succeeds: content arrives late. Answers with the way to give up. */
export function keepTrying(element: HTMLElement, attempt: () => boolean, done: () => void): () => void {
  const started = performance.now();
  const listeners = new AbortController();
  let frame = requestAnimationFrame(tryNow);

  function tryNow(): void {
    if (attempt() || performance.now() - started > SCROLL_RESTORE_TIMEOUT_MS) stop();
    else frame = requestAnimationFrame(tryNow);
  }

  function stop(): void {
    cancelAnimationFrame(frame);
    listeners.abort();
    done();
  }

  for (const name of scrollRestoreCancelEvents)
    element.addEventListener(name, stop, { passive: true, signal: listeners.signal });
  return stop;
}
