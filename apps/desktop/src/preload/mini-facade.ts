import type { DesktopMiniBridge } from "@rurove/desktop-contract/bridge";
import { type DesktopMiniSnapshot, isOlderSnapshot } from "@rurove/desktop-contract/mini-window";
import { bridgeOf } from "./bridge-calls";
import type { ShellChannels, Track } from "./shell-channels";

/** `window.ruroveDesktopMini`. Holds the newest snapshot, for a page that subscribes after it came. */
export const createMiniFacade = (shell: ShellChannels, track: Track): DesktopMiniBridge => {
  const bridge = bridgeOf(shell, "mini");
  const subscribers = new Set<(snapshot: DesktopMiniSnapshot) => void>();
  let held: DesktopMiniSnapshot | null = null;

  bridge.onSnapshot((snapshot) => {
    if (held && isOlderSnapshot(snapshot, held)) return;
    held = snapshot;
    for (const subscriber of [...subscribers]) subscriber(snapshot);
  });

  return Object.freeze({
    ...bridge,
    onSnapshot(callback: (snapshot: DesktopMiniSnapshot) => void) {
      const subscriber = (snapshot: DesktopMiniSnapshot) => {
        try {
          callback(snapshot);
        } catch {
          // One subscriber's trouble is not the next one's.
        }
      };
      const unsubscribe = () => {
        subscribers.delete(subscriber);
        forget();
      };
      subscribers.add(subscriber);
      const forget = track(unsubscribe);
      const replay = held;
      if (replay) {
        queueMicrotask(() => {
          if (subscribers.has(subscriber) && held === replay) subscriber(replay);
        });
      }
      return unsubscribe;
    },
  } satisfies DesktopMiniBridge);
};
