import type { AppLocale } from "../../lib/locales";
import { type CalendarCell, formatCalendarDay } from "./calendar-dates";

/** The colour of a day's number and of its weekday; today stands out by a ground of its own. */
export function dayTone({ weekday, inMonth }: CalendarCell, isFuture: boolean, isHoliday: boolean): string {
  if (isFuture || !inMonth) return "text-ink-500";
  if (weekday === 7 || isHoliday) return "text-danger-600";
  return weekday === 6 ? "text-brand-600" : "";
}

/** The day of the month; where a month begins, the month too. */
export function dayNumber(cell: CalendarCell, isFirst: boolean, locale: AppLocale, isPhone: boolean): string {
  const number = Number(cell.day.slice(8));
  if (!isFirst && number !== 1) return String(number);
  const isNarrow = isPhone || cell.weekday > 5 || locale === "vi";
  return formatCalendarDay(cell.day, locale, { day: "numeric", month: isNarrow ? "numeric" : "short" });
}
