import { useLocale } from "use-intl";
import { formatMediumDateTime, LOCALE_TAGS } from "../lib/format";
import { DEFAULT_TIME_ZONE, isValidTimeZone } from "../lib/time-zone";
import { useIsPhone } from "../lib/viewport";

const FULL = {
  year: "numeric",
  month: "numeric",
  day: "numeric",
  hour: "numeric",
  minute: "numeric",
  second: "numeric",
} as const;

/** Writes dates in the time zone of the meeting; a guest has told none of his own. */
export function useMeetingDate(zone: string): (instant: string) => string {
  const locale = useLocale();
  const isPhone = useIsPhone();
  const timeZone = isValidTimeZone(zone) ? zone : DEFAULT_TIME_ZONE;
  // The long form would turn date and time round in Vietnamese, unlike everywhere else.
  if (isPhone || locale === "vi") return (instant) => formatMediumDateTime(instant, locale, timeZone);
  const format = new Intl.DateTimeFormat(LOCALE_TAGS[locale], { ...FULL, timeZone });
  return (instant) => format.format(new Date(instant));
}
