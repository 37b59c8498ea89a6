import type { FollowUpItem } from "@rurove/api-client/resources/items";
import { useLocale } from "use-intl";
import { LOCALE_TAGS, useDisplayTimeZone } from "../../lib/format";
import { useTranslations } from "../../messages";
import { meetingTimeOf } from "./item-facts";

/** The day of the meeting. Where only that of the recording is known, it says so. */
export function useMeetingDay(item: FollowUpItem): string | null {
  const t = useTranslations("common.items");
  const locale = useLocale();
  const timeZone = useDisplayTimeZone();
  const time = meetingTimeOf(item);
  if (!time) return null;
  const day = new Intl.DateTimeFormat(LOCALE_TAGS[locale], { dateStyle: "medium", timeZone });
  return `${item.meeting_at ? "" : t("recordedDate")}${day.format(new Date(time))}`;
}
