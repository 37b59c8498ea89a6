import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import type { AppLocale } from "../../lib/locales";
import { sortBy } from "../../lib/sort-by";
import { addDays } from "../../lib/time-zone";
import { meetingCalendarDay } from "../../meeting-actions/facts/meeting-dates";

export const PHONE_SORTS = ["newest", "oldest", "name"] as const;
export type PhoneSort = (typeof PHONE_SORTS)[number];

export interface MeetingDayGroup {
  /** YYYY-MM-DD */
  day: string;
  relative: "today" | "yesterday" | null;
  rows: MeetingListRow[];
}

export const sortMeetings = (
  rows: readonly MeetingListRow[],
  sort: PhoneSort,
  locale: AppLocale,
): MeetingListRow[] =>
  sort === "name"
    ? sortBy(rows, ({ title }) => title, "asc", locale)
    : sortBy(rows, ({ created_at }) => Date.parse(created_at), sort === "oldest" ? "asc" : "desc", locale);

/** Groups neighbours of one day; rows in the order of time give one group a day. */
export function groupMeetingsByDay(
  rows: readonly MeetingListRow[],
  today: string,
  zone: string,
): MeetingDayGroup[] {
  const yesterday = addDays(today, -1);
  const groups: MeetingDayGroup[] = [];
  for (const row of rows) {
    const day = meetingCalendarDay(row, zone);
    const group = groups.at(-1);
    if (group?.day === day) group.rows.push(row);
    else {
      const relative = day === today ? "today" : day === yesterday ? "yesterday" : null;
      groups.push({ day, relative, rows: [row] });
    }
  }
  return groups;
}
