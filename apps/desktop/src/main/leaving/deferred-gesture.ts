/** How long a close or quit waits for the document that is being loaded. */
export const DEFERRED_CLOSE_TIMEOUT_MS = 120_000;

export type Leaving = "close" | "quit";

/**
 * Keeps the one close or quit that came while there was no document to ask. It is no consent, so it outlasts a change of
 * the member: the new document is asked under the one who is signed in then.
 */
export const createDeferredGesture = () => {
  let held: { action: Leaving; readonly timer: NodeJS.Timeout } | null = null;

  const drop = (): void => {
    clearTimeout(held?.timer);
    held = null;
  };

  return {
    drop,
    hold(action: Leaving): void {
      held ??= { action, timer: setTimeout(drop, DEFERRED_CLOSE_TIMEOUT_MS) };
      // Whoever wants to quit wants to close as well.
      if (action === "quit") held.action = action;
    },
    take(): Leaving | null {
      const action = held?.action ?? null;
      drop();
      return action;
    },
  };
};
