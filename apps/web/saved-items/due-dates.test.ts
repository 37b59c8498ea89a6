import { expect, test } from "vitest";
import { dueBucket, isDueDate, nextMonday } from "./due-dates";

test.each([
  [null, "none"],
  ["2026-09-24", "overdue"],
  ["2026-09-25", "today"],
  ["2026-09-26", "week"],
  ["2026-10-02", "week"],
  ["2026-10-03", "later"],
])("what is due on %s stands under %s", (due, bucket) => {
  expect(dueBucket(due, "2026-09-25")).toBe(bucket);
});

test.each([
  ["2026-09-27", "2026-09-28"],
  ["2026-09-28", "2026-10-05"],
  ["2026-10-03", "2026-10-05"],
])("the Monday after %s is %s", (date, monday) => {
  expect(nextMonday(date)).toBe(monday);
});

test("takes whole dates of this century alone", () => {
  const dates = ["1999-12-31", "2000-01-01", "2026-9-01", "2099-12-31", "2100-01-01", ""];
  expect(dates.filter(isDueDate)).toEqual(["2000-01-01", "2099-12-31"]);
});
