import { expect, test } from "vitest";
import { searchKey } from "./search-key";

test.each([
  ["マイページ刷新プロジェクト 第8回 定例会", "第８回　定例", true],
  ["田中 由美", "田中由美", true],
  ["KM-40", "ｋｍ", true],
  ["カメラ", "ｶﾒﾗ", true],
  ["ガス", "カス", false],
])("%s has %s: %s", (text, typed, found) => {
  expect(searchKey(text).includes(searchKey(typed))).toBe(found);
});
