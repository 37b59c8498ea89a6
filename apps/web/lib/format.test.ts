import { expect, it } from "vitest";
import {
  formatCeil,
  formatClockTime,
  formatDateOnly,
  formatDateTimeForLocale,
  formatFloor,
  formatLongDate,
  formatMediumDateTime,
  formatNumber,
} from "./format";
import { appLocales } from "./locales";

it("writes an instant in the organisation's zone, in the order of the locale", () => {
  const midnight = "2026-09-13T15:00:00Z";
  const texts = appLocales.map((locale) => formatDateTimeForLocale(midnight, locale, "Asia/Tokyo"));
  expect(texts).toEqual(["2026/09/14 00:00", "2026-09-14 00:00", "14/09/2026 00:00"]);
});

it("follows the clocks when they change", () => {
  const hours = ["2026-03-08T06:59:00Z", "2026-03-08T07:00:00Z"];
  expect(hours.map((instant) => formatClockTime(instant, "America/New_York"))).toEqual(["01:59", "03:00"]);
});

it("never shifts a date without a time", () => {
  const texts = appLocales.map((locale) => formatDateOnly("2026-09-02", locale));
  expect(texts).toEqual(["2026年9月2日", "09/02/2026", "02/09/2026"]);
});

it("writes Vietnamese dates in figures, also where others have words", () => {
  const midnight = "2026-09-13T15:00:00Z";
  expect(formatLongDate(midnight, "vi", "Asia/Tokyo")).toBe("14/09/2026");
  expect(formatMediumDateTime(midnight, "vi", "Asia/Tokyo")).toBe("14/09/2026 00:00");
});

it("writes numbers without the dust of earlier arithmetic", () => {
  expect([
    formatNumber(1234.56, "en", 1),
    formatNumber("abc", "en"),
    formatFloor(2.9999999999, "en"),
    formatCeil(3.0000000001, "en"),
    formatCeil(0, "en"),
  ]).toEqual(["1,234.6", "0", "3", "3", "0"]);
});
