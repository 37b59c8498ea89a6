import { useLocale } from "use-intl";
import { formatMediumDateTime } from "../lib/format";
import { DEFAULT_TIME_ZONE, isValidTimeZone } from "../lib/time-zone";

/** Writes dates in the time zone of the meeting; a guest has told none of his own. */
export function useMeetingDate(zone: string): (instant: string) => string {
  const locale = useLocale();
  const timeZone = isValidTimeZone(zone) ? zone : DEFAULT_TIME_ZONE;
  return (instant) => formatMediumDateTime(instant, locale, timeZone);
}
