import { LOCALE_TAGS } from "../lib/format";
import type { AppLocale } from "../lib/locales";
import { addDays, daysUntil } from "../lib/time-zone";

/** In the order of the list */
export const DUE_BUCKETS = ["overdue", "today", "week", "later", "none"] as const;
export type DueBucket = (typeof DUE_BUCKETS)[number];

const WEEK_DAYS = 7;

/** What a due date may be */
export const DUE_DATE_MIN = "2000-01-01";
export const DUE_DATE_MAX = "2099-12-31";

const midnight = (date: string): number => Date.parse(`${date}T00:00:00Z`);

export function dueBucket(due: string | null, today: string): DueBucket {
  if (due === null) return "none";
  const days = daysUntil(due, today);
  if (days < 0) return "overdue";
  if (days === 0) return "today";
  return days <= WEEK_DAYS ? "week" : "later";
}

/** The first Monday after the date */
export function nextMonday(date: string): string {
  const weekday = new Date(midnight(date)).getUTCDay();
  return addDays(date, (8 - weekday) % 7 || 7);
}

export const isDueDate = (text: string): boolean =>
  /^\d{4}-\d\d-\d\d$/.test(text) && text >= DUE_DATE_MIN && text <= DUE_DATE_MAX;

const STYLES = {
  short: { month: "numeric", day: "numeric", weekday: "short" },
  long: { year: "numeric", month: "long", day: "numeric", weekday: "short" },
} as const satisfies Record<string, Intl.DateTimeFormatOptions>;

/** "9/25(金)" or "2026年9月25日(金)"; in Vietnamese always in figures, as every date there. */
export const formatDueDate = (
  date: string,
  locale: AppLocale,
  style: keyof typeof STYLES = "short",
): string => {
  const parts: Intl.DateTimeFormatOptions = { ...STYLES[style], timeZone: "UTC" };
  if (locale === "vi") parts.month = "numeric";
  return new Intl.DateTimeFormat(LOCALE_TAGS[locale], parts).format(midnight(date));
};
