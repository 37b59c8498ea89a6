import { expect, test } from "vitest";
import { findMatchRanges } from "./find-match-ranges";

test.each([
  ["量産の量産", "量産", ["量産", "量産"]],
  ["Sensor, SENSOR", " sensor ", ["Sensor", "SENSOR"]],
  ["aaa", "aa", ["aa"]],
  ["İstanbul is far", "far", ["far"]],
  ["👍 İ", "i", ["İ"]],
  ["nothing", "  ", []],
])("in %j, %j is found as %j", (text, query, found) => {
  expect(findMatchRanges(text, query).map(([start, end]) => text.slice(start, end))).toEqual(found);
});
