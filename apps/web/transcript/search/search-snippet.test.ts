import { expect, test } from "vitest";
import { searchSnippet } from "./search-snippet";

const words = (before: number, after: number) => `${"a".repeat(before)}X${"b".repeat(after)}`;

test.each([
  ["in the middle", words(100, 199), `…${words(40, 99)}…`],
  ["near the start", words(10, 289), `${words(10, 129)}…`],
  ["nowhere", "c".repeat(200), `${"c".repeat(140)}…`],
  [
    "beside characters of two units",
    `${"👍".repeat(30)}_X${"👍".repeat(60)}`,
    `…${"👍".repeat(20)}_X${"👍".repeat(49)}…`,
  ],
])("what was found %s stands in a piece of its sentence", (_, text, snippet) => {
  expect(searchSnippet(text, "x")).toBe(snippet);
});
