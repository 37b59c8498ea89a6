import { setImmediate as nextTurn } from "node:timers/promises";
import { within } from "../waiting";

const disposals = new Set<Promise<unknown>>();

/** For work that must still reach the service after its window has gone. */
export const keepAliveFor = (disposal: Promise<unknown>): void => {
  const settled = disposal.catch(() => {}).finally(() => disposals.delete(settled));
  disposals.add(settled);
};

/** Waits for all of it, but not for ever. */
export const settleDesktopRuntime = async (timeoutMs: number): Promise<void> => {
  // The application hears that its last window has gone before the modules of that window do.
  await nextTurn();
  await within(Promise.all(disposals), timeoutMs);
};
