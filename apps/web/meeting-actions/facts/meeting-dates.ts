import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { formatClockTime, formatDateOnly, LOCALE_TAGS } from "../../lib/format";
import type { AppLocale } from "../../lib/locales";
import { oncePerRecord } from "../../lib/once-per-record";
import { dateInTimeZone } from "../../lib/time-zone";
import type { Translator } from "../../messages";

/** Stands where there is no date or length. */
const NONE = "—";

/** The day on which it began, as YYYY-MM-DD. */
export const meetingStartDay = oncePerRecord(
  (row: Pick<MeetingListRow, "started_at" | "created_at">, zone: string) =>
    dateInTimeZone(row.started_at ?? row.created_at, zone),
);

/** The day on which the calendar and the phone list show it. */
export const meetingCalendarDay = oncePerRecord((row: Pick<MeetingListRow, "created_at">, zone: string) =>
  dateInTimeZone(row.created_at, zone),
);

export const formatMeetingDate = (instant: string | null, locale: AppLocale, zone: string): string =>
  instant ? formatDateOnly(dateInTimeZone(instant, zone), locale) : NONE;

export function formatMeetingDateTime(instant: string | null, locale: AppLocale, zone: string): string {
  if (!instant) return NONE;
  if (locale === "ja") return `${formatMeetingDate(instant, locale, zone)} ${formatClockTime(instant, zone)}`;
  const format = new Intl.DateTimeFormat(LOCALE_TAGS[locale], {
    timeZone: zone,
    hourCycle: "h23",
    year: "numeric",
    month: "numeric",
    day: "numeric",
    hour: "2-digit",
    minute: "2-digit",
  });
  return format.format(new Date(instant));
}

export function formatDurationLabel(seconds: number | null, t: Translator<"common.sessions">): string {
  if (seconds === null) return NONE;
  const total = Math.floor(seconds / 60);
  const [hours, minutes] = [Math.floor(total / 60), total % 60];
  if (hours === 0) return t("duration.minute", { minutes });
  return minutes === 0 ? t("duration.hour", { hours }) : t("duration.hourMinute", { hours, minutes });
}
