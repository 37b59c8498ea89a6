/** A bridge that fails to subscribe, or to end a subscription, never disturbs the page. */
export function subscribeSafely(subscribe: () => unknown): () => void {
  const unsubscribe = attempt(subscribe);
  return () => {
    if (typeof unsubscribe === "function") attempt(() => unsubscribe());
  };
}

function attempt(action: () => unknown): unknown {
  try {
    return action();
  } catch {
    return undefined;
  }
}
