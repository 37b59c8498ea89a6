import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { LOCALE_TAGS } from "../../lib/format";
import type { AppLocale } from "../../lib/locales";
import { addDays } from "../../lib/time-zone";
import { meetingCalendarDay } from "../../meeting-actions/facts/meeting-dates";

/** The month from 1 to 12 */
export interface CalendarMonth {
  year: number;
  month: number;
}

export interface CalendarCell {
  /** YYYY-MM-DD, as every day here */
  day: string;
  /** From 1, Monday, to 7 */
  weekday: number;
  inMonth: boolean;
}

export type MeetingsByDay = ReadonlyMap<string, readonly MeetingListRow[]>;

/** Of a day or a month */
export const monthOfDay = (text: string): CalendarMonth => ({
  year: Number(text.slice(0, 4)),
  month: Number(text.slice(5, 7)),
});

/** YYYY-MM */
export const monthKey = ({ year, month }: CalendarMonth): string =>
  `${year}-${String(month).padStart(2, "0")}`;

export function addMonths({ year, month }: CalendarMonth, count: number): CalendarMonth {
  const months = year * 12 + month - 1 + count;
  return { year: Math.floor(months / 12), month: (months % 12) + 1 };
}

/** How many months the first is after the second. */
export const monthsBetween = (a: CalendarMonth, b: CalendarMonth): number =>
  (a.year - b.year) * 12 + a.month - b.month;

const isoWeekday = (day: string): number => new Date(`${day}T00:00:00Z`).getUTCDay() || 7;

/** The weeks that show the month, from Monday on; without weekends a week may have no day of the month left. */
export function monthWeeks(month: CalendarMonth, weekend: boolean): CalendarCell[][] {
  const key = monthKey(month);
  const first = `${key}-01`;
  const last = addDays(`${monthKey(addMonths(month, 1))}-01`, -1);
  const weeks: CalendarCell[][] = [];
  for (let monday = addDays(first, 1 - isoWeekday(first)); monday <= last; monday = addDays(monday, 7)) {
    const cells = Array.from({ length: weekend ? 7 : 5 }, (_, index) => {
      const day = addDays(monday, index);
      return { day, weekday: index + 1, inMonth: day.startsWith(key) };
    });
    if (cells.some(({ inMonth }) => inMonth)) weeks.push(cells);
  }
  return weeks;
}

/** Each day's meetings in the order in which they were made. */
export function meetingsByDay(rows: readonly MeetingListRow[], zone: string): MeetingsByDay {
  const sorted = rows.toSorted((a, b) => Date.parse(a.created_at) - Date.parse(b.created_at));
  const days = new Map<string, MeetingListRow[]>();
  for (const row of sorted) {
    const day = meetingCalendarDay(row, zone);
    const meetings = days.get(day);
    if (meetings) meetings.push(row);
    else days.set(day, [row]);
  }
  return days;
}

/** The lines of a day's cell */
const CALENDAR_DAY_MAX_LINES = 4;

/** The last line tells how many more there are, if it would not do for the last meeting itself. */
export function splitDayLines<Row>(meetings: readonly Row[]): { shown: readonly Row[]; rest: number } {
  if (meetings.length <= CALENDAR_DAY_MAX_LINES) return { shown: meetings, rest: 0 };
  const shown = meetings.slice(0, CALENDAR_DAY_MAX_LINES - 1);
  return { shown, rest: meetings.length - shown.length };
}

function countMeetings(days: MeetingsByDay, counts: (day: string) => boolean): number {
  let count = 0;
  for (const [day, meetings] of days) if (counts(day)) count += meetings.length;
  return count;
}

export const monthMeetingCount = (month: CalendarMonth, days: MeetingsByDay): number =>
  countMeetings(days, (day) => day.startsWith(monthKey(month)));

export const weekendMeetingCount = (month: CalendarMonth, days: MeetingsByDay): number =>
  countMeetings(days, (day) => day.startsWith(monthKey(month)) && isoWeekday(day) > 5);

/** A calendar date with the given parts; no zone can shift it. */
export const formatCalendarDay = (
  day: string,
  locale: AppLocale,
  parts: Intl.DateTimeFormatOptions,
): string =>
  new Intl.DateTimeFormat(LOCALE_TAGS[locale], { ...parts, timeZone: "UTC" }).format(
    new Date(`${day}T00:00:00Z`),
  );
