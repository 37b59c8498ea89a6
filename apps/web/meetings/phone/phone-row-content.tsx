import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { StarToggleIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { MeetingBadges } from "../meeting/meeting-badges";
import { useMeetingFacts } from "../meeting/use-meeting-facts";

interface PhoneRowContentProps {
  row: MeetingListRow;
  /** Under a heading with the day the time is enough */
  isGrouped: boolean;
}

/** What the phone list says about a meeting. */
export function PhoneRowContent({ row, isGrouped }: PhoneRowContentProps) {
  const t = useTranslations("common.sessions");
  const { time, dateTime, duration, folder } = useMeetingFacts(row);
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
        <span className="num">
          {isGrouped ? time : dateTime} · {duration} · {folder}
        </span>
      </span>
    </>
  );
}
