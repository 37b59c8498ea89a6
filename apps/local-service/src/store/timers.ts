import type { Store } from "./store";

/** Work that goes on by itself; the store is saved after each run, and nothing runs on after `clear`. */
export function createTimers(store: Store) {
  const timers = new Set<NodeJS.Timeout>();

  const run = async (work: () => unknown) => {
    try {
      await work();
    } catch (error) {
      console.error("Background work failed:", error);
    }
    await store.saved().catch((error) => console.error("State not saved:", error));
  };

  return {
    later(ms: number, work: () => unknown) {
      const timer = setTimeout(() => {
        timers.delete(timer);
        void run(work);
      }, ms);
      timers.add(timer);
    },
    every(ms: number, work: () => unknown) {
      timers.add(setInterval(() => void run(work), ms));
    },
    clear() {
      for (const timer of timers) clearTimeout(timer);
      timers.clear();
    },
  };
}
