import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useLocale } from "use-intl";
import { formatClockTime, useDisplayTimeZone } from "../../lib/format";
import { useTranslations } from "../../messages";
import { formatDurationLabel, formatMeetingDate, formatMeetingDateTime } from "./meeting-dates";
import { useFolderName } from "./use-folder-name";

/** What there is to read about a meeting, in the member's language and the organisation's time zone. */
export function useMeetingFacts(row: MeetingListRow) {
  const t = useTranslations("common.sessions");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const folderName = useFolderName();
  const creator = row.created_by_name ?? t("unknownCreator");
  return {
    folder: folderName(row.project_id, row.project_name),
    creator,
    /** Tells too whether they are still here */
    creatorInFull: row.created_by_left ? `${creator} (${t("creatorLeft")})` : creator,
    date: formatMeetingDate(row.created_at, locale, zone),
    dateTime: formatMeetingDateTime(row.created_at, locale, zone),
    time: formatClockTime(row.created_at, zone),
    duration: formatDurationLabel(row.duration_seconds, t),
  };
}
