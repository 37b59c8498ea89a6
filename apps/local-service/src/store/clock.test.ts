import { expect, test } from "vitest";
import { addDays, dayIn, instantIn } from "./clock";

test.each([
  ["Asia/Tokyo", "2027-01-01", "08:30", "2026-12-31T23:30:00.000Z"],
  ["Europe/London", "2027-03-27", "10:00", "2027-03-27T10:00:00.000Z"],
  ["Europe/London", "2027-03-28", "10:00", "2027-03-28T09:00:00.000Z"],
  ["Europe/London", "2027-10-31", "00:30", "2027-10-30T23:30:00.000Z"],
])("in %s it is %s %s at one instant", (zone, day, time, instant) => {
  expect(instantIn(zone, day, time)).toBe(instant);
  expect(dayIn(zone, instant)).toBe(day);
});

test("days are counted over the end of a month", () => expect(addDays("2027-03-01", -1)).toBe("2027-02-28"));
