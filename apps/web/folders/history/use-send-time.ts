import { useLocale } from "use-intl";
import { formatClockTime, formatLongDate, useDisplayTimeZone } from "../../lib/format";

export function useSendTime() {
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  return (instant: string) => `${formatLongDate(instant, locale, zone)} ${formatClockTime(instant, zone)}`;
}
