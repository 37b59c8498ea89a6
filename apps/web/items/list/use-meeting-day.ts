import type { FollowUpItem } from "@rurove/api-client/resources/items";
import { useLocale } from "use-intl";
import { formatMediumDate, useDisplayTimeZone } from "../../lib/format";
import { useTranslations } from "../../messages";
import { meetingTimeOf } from "./item-facts";

/** The day of the meeting. Where only that of the recording is known, it says so. */
export function useMeetingDay(item: FollowUpItem): string | null {
  const t = useTranslations("common.items");
  const locale = useLocale();
  const timeZone = useDisplayTimeZone();
  const time = meetingTimeOf(item);
  if (!time) return null;
  return `${item.meeting_at ? "" : t("recordedDate")}${formatMediumDate(time, locale, timeZone)}`;
}
