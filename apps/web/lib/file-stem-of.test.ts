import { expect, test } from "vitest";
import { fileStemOf } from "./file-stem-of";

test.each([
  ["A//B: 50%", "A_B_ 50%"],
  ["..\\定例会%2f ", "_定例会_2f"],
  [" . ", "_"],
  ["👍".repeat(90), "👍".repeat(80)],
])("%j gives a name that every system takes", (title, stem) => {
  expect(fileStemOf(title)).toBe(stem);
});
