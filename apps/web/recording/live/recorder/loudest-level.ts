import type { LiveState } from "./live-state";

const STEPS = 20;
const BARS = 5;

/** From 0 to 1, as fine as the finest meter shows it: a finer value would only redraw it for nothing. */
export const shownLevel = (level: number): number =>
  Math.round(Math.min(1, Math.max(0, level)) * STEPS) / STEPS;

export const exactLevel = ({ levels }: LiveState): number => Math.max(0, ...levels);

/** For the bars of the small meter */
export const loudestLevel = (state: LiveState): number => Math.round(exactLevel(state) * BARS) / BARS;
