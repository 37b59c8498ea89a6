import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useLocale } from "use-intl";
import { useDisplayTimeZone } from "../../lib/format";
import type { AppLocale } from "../../lib/locales";
import { useTranslations } from "../../messages";
import { creatorLabel } from "../meeting/creator-label";
import { formatDurationLabel, formatMeetingDate, formatMeetingDateTime } from "../meeting/meeting-dates";
import { useFolderName } from "../meeting/use-folder-name";

/** Under a title: whose and where, when and how long. */
export function MeetingFacts({ row, withTime = false }: { row: MeetingListRow; withTime?: boolean }) {
  const t = useTranslations("common.sessions");
  const locale = useLocale() as AppLocale;
  const zone = useDisplayTimeZone();
  const folderName = useFolderName();
  const dateTime = formatMeetingDateTime(row.created_at, locale, zone);
  const date = formatMeetingDate(row.created_at, locale, zone);
  return (
    <div className="num pl-6 text-ink-600 text-xs">
      <p>
        {folderName(row.project_id, row.project_name)} · {creatorLabel(row, t)}
      </p>
      <p title={withTime ? undefined : dateTime}>
        {withTime ? dateTime : date} · {formatDurationLabel(row.duration_seconds, t)}
      </p>
    </div>
  );
}
