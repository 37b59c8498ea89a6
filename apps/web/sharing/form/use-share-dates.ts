import { useLocale } from "use-intl";
import { formatMediumDate, formatMediumDateTime, useDisplayTimeZone } from "../../lib/format";
import { useToday } from "../../lib/use-today";

/** Dates as the member reads them. */
export function useShareDates() {
  const locale = useLocale();
  const timeZone = useDisplayTimeZone();
  return {
    timeZone,
    today: useToday(timeZone),
    /** Of an instant */
    day: (instant: string) => formatMediumDate(instant, locale, timeZone),
    moment: (instant: string) => formatMediumDateTime(instant, locale, timeZone),
    /** Of a calendar date */
    date: (date: string) => formatMediumDate(`${date}T00:00:00Z`, locale, "UTC"),
  };
}
