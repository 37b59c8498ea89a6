import { setImmediate as nextTurn } from "node:timers/promises";

/**
 * Shares an expensive check among everyone who asks in the same turn of the event loop. It runs after they have
 * asked, so sharing never makes an answer stale.
 */
export const oncePerTurn = <T>(check: () => T): (() => Promise<T>) => {
  let next: Promise<T> | null = null;
  const run = async (): Promise<T> => {
    await nextTurn();
    next = null;
    return check();
  };
  return () => {
    next ??= run();
    return next;
  };
};
