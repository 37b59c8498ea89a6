import { expect, test } from "vitest";
import { formatElapsedClock } from "./format-elapsed-clock";

test.each([
  [0, "00:00"],
  [425_999, "07:05"],
  [3_599_999, "59:59"],
  [3_600_000, "01:00:00"],
  [90_000_000, "25:00:00"],
  [360_000_000, "100:00:00"],
])("%i ms reads %s", (elapsed, text) => {
  expect(formatElapsedClock(elapsed)).toBe(text);
});
