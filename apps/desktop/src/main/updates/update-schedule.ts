/** How long one look at the feed may take. */
export const UPDATE_CHECK_TIMEOUT_MS = 30_000;

export const UPDATE_FIRST_CHECK_DELAY_MS = 10_000;
export const UPDATE_CHECK_INTERVAL_MS = 60 * 60_000;
/** After a check that came to nothing, say because a meeting is being recorded. */
export const UPDATE_CHECK_RETRY_MS = 5 * 60_000;

export interface UpdateScheduleOptions {
  readonly check: () => Promise<{ readonly state: string }>;
  /** Whether further checks make sense. */
  readonly more: () => boolean;
}

/** Looks for updates in the background until the returned function is called. */
export const scheduleUpdateChecks = ({ check, more }: UpdateScheduleOptions): (() => void) => {
  let timer: NodeJS.Timeout | undefined;
  let stopped = false;

  const plan = (delay: number): void => {
    if (!stopped && more()) timer = setTimeout(run, delay);
  };
  const run = async (): Promise<void> => {
    const { state } = await check();
    plan(state === "idle" ? UPDATE_CHECK_INTERVAL_MS : UPDATE_CHECK_RETRY_MS);
  };

  plan(UPDATE_FIRST_CHECK_DELAY_MS);
  return () => {
    stopped = true;
    clearTimeout(timer);
  };
};
