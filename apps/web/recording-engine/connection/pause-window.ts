const PAUSE_WINDOW_MS = 300_000;
const KEEP_ALIVE_MS = 10_000;

interface Options {
  keepAlive: () => void;
  /** Ends the connection for good. */
  finish: () => Promise<void>;
  onChange: (until: number | null) => void;
}

/** A short pause costs no new connection: the old one is kept for some minutes. */
export function createPauseWindow({ keepAlive, finish, onChange }: Options) {
  let timers: ReturnType<typeof setTimeout>[] = [];

  /** Leaves the connection to whoever asks. Answers whether it was being kept. */
  function end(): boolean {
    if (timers.length === 0) return false;
    timers.forEach(clearTimeout);
    timers = [];
    onChange(null);
    return true;
  }

  async function close(): Promise<void> {
    end();
    await finish();
  }

  return {
    open(): void {
      timers = [setInterval(keepAlive, KEEP_ALIVE_MS), setTimeout(close, PAUSE_WINDOW_MS)];
      onChange(Date.now() + PAUSE_WINDOW_MS);
    },
    end,
    close,
  };
}
