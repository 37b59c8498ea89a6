import { useLocale } from "use-intl";
import { formatClockTime, formatLongDate, useDisplayTimeZone } from "../lib/format";

/** When something was sent, as every list of what was sent puts it. */
export function useSendTime() {
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  return (instant: string) => `${formatLongDate(instant, locale, zone)} ${formatClockTime(instant, zone)}`;
}
