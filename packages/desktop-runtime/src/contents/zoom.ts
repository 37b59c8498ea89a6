import { setTimeout as sleep } from "node:timers/promises";

export type ZoomKey = "in" | "out" | "reset";

/** The browser knows these and nothing between them. */
const FACTORS = [0.25, 0.33, 0.5, 0.67, 0.75, 0.8, 0.9, 1, 1.1, 1.25, 1.5, 1.75, 2, 2.5, 3, 4, 5];

const stepOf = (factor: number): number => {
  const distances = FACTORS.map((known) => Math.abs(known - factor));
  return distances.indexOf(Math.min(...distances));
};

/** Time for the browser to lay the page out anew. */
const STEP_MS = 500;
/** A key gets lost while the browser's own notice of the zoom goes away. */
const PATIENCE = 5;

/**
 * Nothing but its own keys makes the browser zoom, one step each. At the wheel it does so by itself, and what is told of
 * that comes afterwards.
 */
export const createZoom = (press: (key: ZoomKey) => void, asked: (direction: "in" | "out") => void) => {
  let current: number | null = null;
  let wanted: number | null = null;
  let isGoing = false;
  let changed = (_heard: boolean) => {};

  const go = async () => {
    if (isGoing) return;
    isGoing = true;
    for (let lost = 0; lost < PATIENCE && current !== null && wanted !== null && current !== wanted; ) {
      const change = new Promise<boolean>((resolve) => {
        changed = resolve;
      });
      press(wanted === stepOf(1) ? "reset" : current < wanted ? "in" : "out");
      lost = (await Promise.race([change, sleep(STEP_MS, false)])) ? 0 : lost + 1;
    }
    isGoing = false;
  };

  return {
    set(factor: number): void {
      wanted = stepOf(factor);
      void go();
    },
    /** The page has this zoom now. */
    seen(factor: number): void {
      const before = current;
      current = stepOf(factor);
      changed(true);
      if (before === null) void go();
      else if (!isGoing)
        for (let step = before; step !== current; step += Math.sign(current - before))
          asked(current > before ? "in" : "out");
    },
  };
};
