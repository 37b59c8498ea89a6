import { expect, it } from "vitest";
import { appLocales } from "../../lib/locales";
import { createTranslator } from "../../messages";
import { formatDurationLabel, formatMeetingDate, formatMeetingDateTime } from "./meeting-dates";

it("tells the day and the time of the organisation's zone, on the clock of 24 hours", () => {
  const midnight = "2026-03-04T15:05:00Z";
  const texts = appLocales.map((locale) => [
    formatMeetingDate(midnight, locale, "Asia/Tokyo"),
    formatMeetingDateTime(midnight, locale, "Asia/Tokyo"),
  ]);
  expect(texts).toEqual([
    ["2026年3月5日", "2026年3月5日 00:05"],
    ["03/05/2026", "3/5/2026, 00:05"],
    ["05/03/2026", "00:05 5/3/2026"],
  ]);
});

it("names only the parts of a length that there are", () => {
  const t = createTranslator("en", "common.sessions");
  const labels = [59, 3600, 3660, null].map((seconds) => formatDurationLabel(seconds, t));
  expect(labels).toEqual(["0 min", "1 h", "1 h 1 min", "—"]);
});
