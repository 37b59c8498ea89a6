import type { LiveState } from "./live-state";

/** From 0 to 1, as fine as the meter shows it: a finer value would only redraw it for nothing. */
const levelIn =
  (steps: number) =>
  ({ levels }: LiveState): number =>
    Math.round(Math.min(1, Math.max(0, ...levels)) * steps) / steps;

/** For the five bars of the small meter */
export const loudestLevel = levelIn(5);
export const exactLevel = levelIn(20);
