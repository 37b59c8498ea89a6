export const SCROLL_RESTORE_TIMEOUT_MS = 3000;
/** Whoever takes hold of the page keeps it where it is. */
const scrollRestoreCancelEvents = ["wheel", "touchstart", "mousedown", "keydown"] as const;

/** Scrolls there as soon as the content is tall enough. Answers with the way to give up. */
export function restoreScrollTop(element: HTMLElement, top: number, done: () => void): () => void {
  const started = performance.now();
  const listeners = new AbortController();
  let frame = requestAnimationFrame(tryNow);

  function tryNow(): void {
    if (element.scrollHeight - element.clientHeight >= top - 1) element.scrollTop = top;
    else if (performance.now() - started <= SCROLL_RESTORE_TIMEOUT_MS) {
      frame = requestAnimationFrame(tryNow);
      return;
    }
    stop();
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
