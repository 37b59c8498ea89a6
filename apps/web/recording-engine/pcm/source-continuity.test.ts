import { expect, test } from "vitest";
import { createContinuityCheck } from "./source-continuity";

type ByFrame = (frame: number) => number;
const none = () => 0;

/** What is found missing in ten minutes of frames of 10 ms, of which `lost` tells what is dropped before each. */
const listen = (lost: ByFrame, { error = none, delay = none }: { error?: ByFrame; delay?: ByFrame } = {}) => {
  const check = createContinuityCheck();
  let ms = 5_000;
  let missing = 0;
  for (let frame = 0; frame < 60_000; frame += 1) {
    ms += lost(frame);
    missing += check(ms + error(frame), 10, ms + 20 + delay(frame));
    ms += 10;
  }
  return missing;
};

test.each([
  ["one long gap", (frame: number) => (frame === 30_000 ? 45_000 : 0), 45_000],
  ["a gap right after the start", (frame: number) => (frame === 120 ? 400 : 0), 400],
  ["many short gaps", (frame: number) => (frame % 1_000 === 999 ? 30 : 0), 1_800],
])("%s", (_, lost, missing) => {
  expect(Math.abs(listen(lost) - missing)).toBeLessThanOrEqual(missing * 0.2);
});

const isBusy = (frame: number) => frame % 5_000 < 300;

test.each([
  ["clocks that drift apart", { error: (frame: number) => frame * 10 * 0.0001 }],
  ["a first time that is wrong", { error: (frame: number) => (frame === 0 ? 2_000 : 0) }],
  ["a single time that is wrong", { error: (frame: number) => (frame === 20_000 ? 2_000 : 0) }],
  [
    "times that are too early while the computer is busy",
    { error: (frame: number) => (isBusy(frame) ? -600 : 0) },
  ],
  [
    "frames that come late while the computer is busy",
    { delay: (frame: number) => (isBusy(frame) ? 900 : 0) },
  ],
])("%s are no loss", (_, faults) => {
  expect(listen(none, faults)).toBe(0);
});
