import type { LiveState } from "./live-state";

const STEPS = 20;
const BARS = 5;

/** From 0 to 1, as fine as the finest meter shows it: a finer value would only redraw it for nothing. */
export const shownLevel = (level: number): number =>
  Math.round(Math.min(1, Math.max(0, level)) * STEPS) / STEPS;

/** For the bars of the small meter */
export const barLevel = ({ level }: LiveState): number => Math.round(level * BARS) / BARS;
