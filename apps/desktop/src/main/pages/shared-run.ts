/**
 * Shares the runs of an expensive check among everyone who waits for it. Nobody gets the result of a run that
 * began before they asked, so sharing never makes an answer stale.
 */
export const shareRuns = <T>(run: () => Promise<T>): (() => Promise<T>) => {
  let running: Promise<unknown> | null = null;
  let next: Promise<T> | null = null;
  const start = (): Promise<T> => {
    next = null;
    const result = run();
    const settled = () => {
      if (running === result) running = null;
    };
    running = result;
    result.then(settled, settled);
    return result;
  };
  return () => {
    if (!running) return start();
    next ??= running.then(start, start);
    return next;
  };
};
