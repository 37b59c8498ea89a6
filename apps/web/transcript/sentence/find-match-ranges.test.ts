import { expect, test } from "vitest";
import { findMatchRanges, findReplaceable } from "./find-match-ranges";

test.each([
  ["量産の量産", "量産", ["量産", "量産"]],
  ["Sensor, SENSOR", " sensor ", ["Sensor", "SENSOR"]],
  ["aaa", "aa", ["aa"]],
  ["İstanbul is far", "far", ["far"]],
  ["👍 İ", "i", ["İ"]],
  ["2番と２番", "２番", ["2番", "２番"]],
  ["ﾊﾞｯﾌｧの容量", "バッファ", ["ﾊﾞｯﾌｧ"]],
  ["か\u3099いと", "がい", ["か\u3099い"]],
  ["Tiếng Việt".normalize("NFD"), "việt", ["Việt".normalize("NFD")]],
  ["nothing", "  ", []],
])("in %j, %j is found as %j", (text, query, found) => {
  expect(findMatchRanges(text, query).map(([start, end]) => text.slice(start, end))).toEqual(found);
});

test("only what has the width that was typed gives way to another word", () => {
  expect(findReplaceable("2番と２番", "２番")).toEqual([[3, 5]]);
});
