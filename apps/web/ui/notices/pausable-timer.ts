/** Runs an action after a time that can stand still. After a pause at least `leastLeft` ms remain. */
export function createPausableTimer(leastLeft: number) {
  let action = () => {};
  let left = 0;
  let running: { timer: ReturnType<typeof setTimeout>; endsAt: number } | null = null;

  const stop = () => {
    clearTimeout(running?.timer);
    running = null;
  };
  const resume = () => {
    stop();
    running = { timer: setTimeout(action, left), endsAt: performance.now() + left };
  };
  return {
    start(ms: number, next: () => void) {
      left = ms;
      action = next;
      resume();
    },
    pause() {
      if (!running) return;
      left = Math.max(leastLeft, running.endsAt - performance.now());
      stop();
    },
    resume,
    stop,
  };
}
