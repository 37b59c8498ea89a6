import { describe, expect, it } from "vitest";
import { addDays, dateInTimeZone, isValidTimeZone, utcOffsetLabel, zonedMidnightIso } from "./time-zone";

describe("zonedMidnightIso", () => {
  it.each([
    ["an ordinary day", "2026-09-14", "Asia/Tokyo", "2026-09-13T15:00:00.000Z"],
    ["the day clocks go forward at 2", "2026-03-08", "America/New_York", "2026-03-08T05:00:00.000Z"],
    ["the day after", "2026-03-09", "America/New_York", "2026-03-09T04:00:00.000Z"],
    ["a day without midnight", "2026-09-06", "America/Santiago", "2026-09-06T04:00:00.000Z"],
    ["a day with two midnights", "2026-11-01", "America/Havana", "2026-11-01T04:00:00.000Z"],
    ["a zone with half an hour", "2026-01-01", "Asia/Kolkata", "2025-12-31T18:30:00.000Z"],
    ["the far east of the calendar", "2026-01-01", "Pacific/Kiritimati", "2025-12-31T10:00:00.000Z"],
  ])("gives the first instant of %s", (_case, date, zone, expected) => {
    expect(zonedMidnightIso(date, zone)).toBe(expected);
    expect(dateInTimeZone(expected, zone)).toBe(date);
    expect(dateInTimeZone(Date.parse(expected) - 1, zone)).toBe(addDays(date, -1));
  });
});

it("names offsets the way people write them", () => {
  const at = "2026-01-15T00:00:00Z";
  const zones = ["UTC", "Asia/Tokyo", "America/St_Johns"].map((zone) => utcOffsetLabel(zone, at));
  expect(zones).toEqual(["UTC+0", "UTC+9", "UTC-3:30"]);
});

it("knows a zone only by its name", () => {
  expect(["Asia/Tokyo", "", "Tokyo", null, undefined].map(isValidTimeZone)).toEqual([
    true,
    false,
    false,
    false,
    false,
  ]);
});
