import type { Track } from "./shell-channels";

/** Ends every subscription of a document when the document goes. */
export const trackSubscriptions = (window: Window): Track => {
  const subscriptions = new Set<() => void>();
  window.addEventListener(
    "pagehide",
    () => {
      for (const unsubscribe of subscriptions) unsubscribe();
      subscriptions.clear();
    },
    { once: true },
  );
  return (unsubscribe) => {
    subscriptions.add(unsubscribe);
    return () => subscriptions.delete(unsubscribe);
  };
};
