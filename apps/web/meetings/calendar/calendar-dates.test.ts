import { expect, it } from "vitest";
import { exampleMeeting } from "../../meeting-actions/testing/example-meetings";
import {
  addMonths,
  meetingsByDay,
  monthKey,
  monthMeetingCount,
  monthsBetween,
  monthWeeks,
  splitDayLines,
  weekendMeetingCount,
} from "./calendar-dates";

const AUGUST = { year: 2026, month: 8 }; // begins on a Saturday

it.each([
  [true, "2026-07-27", "2026-09-06", 6],
  [false, "2026-08-03", "2026-09-04", 5],
])("shows the weeks that have a day of the month, with weekends %s", (weekend, first, last, weeks) => {
  const shown = monthWeeks(AUGUST, weekend);
  expect([shown[0]?.[0]?.day, shown.at(-1)?.at(-1)?.day, shown.length]).toEqual([first, last, weeks]);
});

it("counts months over the turn of the year", () => {
  const january = { year: 2027, month: 1 };
  expect(monthKey(addMonths(january, -1))).toBe("2026-12");
  expect(monthKey(addMonths(AUGUST, 5))).toBe("2027-01");
  expect(monthsBetween(january, AUGUST)).toBe(5);
});

it("puts a meeting on the day of the zone, and hidden ones into the count", () => {
  const lateOnFriday = exampleMeeting("1", { created_at: "2026-07-31T23:30:00Z" });
  const [tokyo, newYork] = ["Asia/Tokyo", "America/New_York"].map((zone) =>
    meetingsByDay([lateOnFriday], zone),
  );
  expect([...(tokyo?.keys() ?? []), ...(newYork?.keys() ?? [])]).toEqual(["2026-08-01", "2026-07-31"]);
  expect(tokyo && [monthMeetingCount(AUGUST, tokyo), weekendMeetingCount(AUGUST, tokyo)]).toEqual([1, 1]);
});

it("never spends the last line on a single meeting more", () => {
  const lines = [
    [1, 2, 3, 4],
    [1, 2, 3, 4, 5],
  ].map(splitDayLines);
  expect(lines.map(({ shown, rest }) => [shown.length, rest])).toEqual([
    [4, 0],
    [3, 2],
  ]);
});
