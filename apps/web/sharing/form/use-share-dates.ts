import { useLocale } from "use-intl";
import { formatMediumDateTime, LOCALE_TAGS, useDisplayTimeZone } from "../../lib/format";
import { useToday } from "../../lib/use-today";

/** Dates as the member reads them. */
export function useShareDates() {
  const locale = useLocale();
  const timeZone = useDisplayTimeZone();
  const formatter = (options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(LOCALE_TAGS[locale], options);
  return {
    timeZone,
    today: useToday(timeZone),
    /** Of an instant */
    day: (instant: string) => formatter({ timeZone }).format(new Date(instant)),
    moment: (instant: string) => formatMediumDateTime(instant, locale, timeZone),
    /** Of a calendar date */
    date: (date: string) => formatter({ timeZone: "UTC" }).format(new Date(`${date}T00:00:00Z`)),
  };
}
