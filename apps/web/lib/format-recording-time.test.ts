import { expect, test } from "vitest";
import { formatRecordingTime } from "./format-recording-time";

test.each([
  [0, "00:00"],
  [198_999, "03:18"],
  [3_599_999, "59:59"],
  [3_600_000, "1:00:00"],
  [4_398_000, "1:13:18"],
  [90_000_000, "25:00:00"],
  [360_000_000, "100:00:00"],
])("%i ms reads %s", (ms, text) => {
  expect(formatRecordingTime(ms)).toBe(text);
});
