import { useTimeZone } from "use-intl";
import type { AppLocale } from "./locales";
import { DEFAULT_TIME_ZONE, dateInTimeZone, type Instant, zonedDateTimeMinute } from "./time-zone";

export const LOCALE_TAGS: Readonly<Record<AppLocale, string>> = { ja: "ja-JP", en: "en-US", vi: "vi-VN" };

/** Keeps 2.9999999999, which is 3 minus the dust of earlier arithmetic, from showing as 2. */
const ROUNDING_TOLERANCE = 1e-9;

/** The zone in which every date and time is shown. */
export const useDisplayTimeZone = (): string => useTimeZone() ?? DEFAULT_TIME_ZONE;

/** "2026/09/14 09:05" in the order of the locale. */
export function formatDateTimeForLocale(instant: Instant, locale: AppLocale, zone: string): string {
  const [date = "", time] = zonedDateTimeMinute(instant, zone).split("T");
  return `${orderedDate(date, locale)} ${time}`;
}

function orderedDate(date: string, locale: AppLocale): string {
  if (locale === "en") return date;
  const parts = date.split("-");
  return (locale === "vi" ? parts.reverse() : parts).join("/");
}

/** "09:05" */
export const formatClockTime = (instant: Instant, zone: string): string =>
  zonedDateTimeMinute(instant, zone).slice(-5);

export function formatNumber(value: unknown, locale: AppLocale, maximumFractionDigits = 0): string {
  const number = Number(value);
  return new Intl.NumberFormat(LOCALE_TAGS[locale], { maximumFractionDigits }).format(
    Number.isFinite(number) ? number : 0,
  );
}

export const roundDown = (value: number): number => Math.floor(value + ROUNDING_TOLERANCE);

export const formatFloor = (value: unknown, locale: AppLocale): string =>
  formatNumber(roundDown(Number(value)), locale);

/** Nothing reads "0": rounded up from just below, it would be "-0". */
export const formatCeil = (value: unknown, locale: AppLocale): string =>
  formatNumber(Math.ceil(Number(value) - ROUNDING_TOLERANCE) + 0, locale);

/**
 * "September 14, 2026"; in Vietnamese "14/09/2026", as on every other screen: nobody writes a date with the word for
 * month that the platform puts into it.
 */
export function formatLongDate(instant: Instant, locale: AppLocale, zone: string): string {
  if (locale === "vi") return formatDateOnly(dateInTimeZone(instant, zone), locale);
  const format = new Intl.DateTimeFormat(LOCALE_TAGS[locale], {
    timeZone: zone,
    year: "numeric",
    month: "long",
    day: "numeric",
  });
  return format.format(new Date(instant));
}

/** "9/4/2026", in Vietnamese "04/09/2026" */
export function formatNumericDate(instant: Instant, locale: AppLocale, timeZone: string): string {
  if (locale === "vi") return formatDateOnly(dateInTimeZone(instant, timeZone), locale);
  return new Date(instant).toLocaleDateString(LOCALE_TAGS[locale], { timeZone });
}

/** "Sep 14, 2026", in Vietnamese "14/09/2026" */
export function formatMediumDate(instant: Instant, locale: AppLocale, timeZone: string): string {
  if (locale === "vi") return formatDateOnly(dateInTimeZone(instant, timeZone), locale);
  const format = new Intl.DateTimeFormat(LOCALE_TAGS[locale], { dateStyle: "medium", timeZone });
  return format.format(new Date(instant));
}

/** "Sep 14, 2026, 9:05 AM", in Vietnamese "14/09/2026 09:05" */
export function formatMediumDateTime(instant: Instant, locale: AppLocale, timeZone: string): string {
  if (locale === "vi") return formatDateTimeForLocale(instant, locale, timeZone);
  const style = { dateStyle: "medium", timeStyle: "short", timeZone } as const;
  return new Intl.DateTimeFormat(LOCALE_TAGS[locale], style).format(new Date(instant));
}

/** A calendar date without a time, given as YYYY-MM-DD; no zone can shift it. */
export function formatDateOnly(date: string, locale: AppLocale): string {
  if (locale === "ja") {
    const [year, month, day] = date.split("-").map(Number);
    return `${year}年${month}月${day}日`;
  }
  const format = new Intl.DateTimeFormat(LOCALE_TAGS[locale], {
    timeZone: "UTC",
    year: "numeric",
    month: "2-digit",
    day: "2-digit",
  });
  return format.format(new Date(`${date}T00:00:00Z`));
}
