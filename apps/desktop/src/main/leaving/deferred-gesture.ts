/** How long a close or quit waits for the document that is being loaded. */
export const DEFERRED_CLOSE_TIMEOUT_MS = 120_000;

export type Leaving = "close" | "quit";

/** Keeps the one close or quit that came while there was no document to ask. */
export const createDeferredGesture = (ownerEpoch: () => unknown) => {
  let held: { action: Leaving; readonly ownerEpoch: unknown; readonly timer: NodeJS.Timeout } | null = null;

  const drop = (): void => {
    clearTimeout(held?.timer);
    held = null;
  };

  return {
    drop,
    hold(action: Leaving): void {
      held ??= { action, ownerEpoch: ownerEpoch(), timer: setTimeout(drop, DEFERRED_CLOSE_TIMEOUT_MS) };
      // Whoever wants to quit wants to close as well.
      if (action === "quit") held.action = action;
    },
    /** Null also when it was somebody else's. */
    take(): Leaving | null {
      const taken = held;
      drop();
      return taken && taken.ownerEpoch === ownerEpoch() ? taken.action : null;
    },
  };
};
