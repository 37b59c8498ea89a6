import { expect, test } from "vitest";
import { truncateTitle } from "./truncate-title";

test.each([
  ["a".repeat(72), "a".repeat(72)],
  ["a".repeat(73), `${"a".repeat(70)}…`],
  ["会".repeat(36), "会".repeat(36)],
  ["会".repeat(40), `${"会".repeat(35)}…`],
  [`${"a".repeat(69)} ${"b".repeat(9)}`, `${"a".repeat(69)}…`],
])("%s", (title, shown) => {
  expect(truncateTitle(title)).toBe(shown);
});
