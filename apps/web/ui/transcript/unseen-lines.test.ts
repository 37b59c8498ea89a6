import { expect, test } from "vitest";
import { seeBackfilled } from "./unseen-lines";

test.each([
  ["new ones at the end", ["a", "b", "c", "d"], 2],
  ["late ones above the last", ["x", "a", "y", "b"], 0],
  ["both", ["x", "a", "b", "c"], 1],
])("of the lines that arrive, only those after the last one count as unseen: %s", (_, lines, unseen) => {
  const { seen } = seeBackfilled({ lines: ["a", "b"], seen: 2 }, lines);
  expect(lines.length - seen).toBe(unseen);
});
