import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useLocale } from "use-intl";
import { StarToggleIcon } from "../../icons";
import { formatClockTime, useDisplayTimeZone } from "../../lib/format";
import type { AppLocale } from "../../lib/locales";
import { useTranslations } from "../../messages";
import { MeetingBadges } from "../meeting/meeting-badges";
import { formatDurationLabel, formatMeetingDateTime } from "../meeting/meeting-dates";
import { useFolderName } from "../meeting/use-folder-name";

interface PhoneRowContentProps {
  row: MeetingListRow;
  /** Under a heading with the day the time is enough */
  isGrouped: boolean;
}

/** What the phone list says about a meeting. */
export function PhoneRowContent({ row, isGrouped }: PhoneRowContentProps) {
  const t = useTranslations("common.sessions");
  const locale = useLocale() as AppLocale;
  const zone = useDisplayTimeZone();
  const folderName = useFolderName();
  const when = isGrouped
    ? formatClockTime(row.created_at, zone)
    : formatMeetingDateTime(row.created_at, locale, zone);
  const facts = [
    when,
    formatDurationLabel(row.duration_seconds, t),
    folderName(row.project_id, row.project_name),
  ];
  return (
    <>
      <b className="line-clamp-2 font-medium text-[0.9375rem] leading-[1.45] [word-break:auto-phrase]">
        {row.is_favorite && (
          <StarToggleIcon
            filled
            size={14}
            label={t("favorites")}
            className="mr-1 inline-block align-[-2px] text-warn-500"
          />
        )}
        {row.title}
      </b>
      <span className="mt-[5px] flex flex-wrap items-center gap-x-2 gap-y-1 text-ink-600 text-xs">
        <MeetingBadges row={row} />
        <span className="num">{facts.join(" · ")}</span>
      </span>
    </>
  );
}
