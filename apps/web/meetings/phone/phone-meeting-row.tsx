import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { useLocale } from "use-intl";
import { MoreIcon, StarToggleIcon } from "../../icons";
import type { Selection } from "../../lib/selection";
import { spokenLanguage } from "../../lib/spoken-language";
import { MeetingBadges } from "../../meeting-actions/facts/meeting-badges";
import { meetingHref } from "../../meeting-actions/facts/meeting-href";
import { useMeetingFacts } from "../../meeting-actions/facts/use-meeting-facts";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { Checkbox, IconButton, WholeWords } from "../../ui";

interface PhoneMeetingRowProps {
  row: MeetingListRow;
  /** Under a heading with the day the time is enough */
  isGrouped: boolean;
  /** While meetings are being chosen a press chooses instead of opening */
  selection: Selection<MeetingListRow> | null;
  onMenu: (row: MeetingListRow, opener: HTMLElement) => void;
}

const text = "min-h-16 min-w-0 flex-1 py-[11px]";
/** Lines between meetings begin where their texts do. */
const line = "ml-4 flex items-center border-ink-200 border-t [li:first-child>&]:border-t-0";

export function PhoneMeetingRow({ row, isGrouped, selection, onMenu }: PhoneMeetingRowProps) {
  const t = useTranslations("common.sessions");
  const locale = useLocale();
  const content = <RowContent row={row} isGrouped={isGrouped} />;

  if (selection) {
    const canToggle = selection.canToggle(row);
    return (
      <li className={selection.isSelected(row) ? "bg-brand-soft" : undefined}>
        {/* biome-ignore lint/a11y/noLabelWithoutControl: the check box is inside */}
        <label
          className={clsx(line, "gap-3 pr-4", canToggle ? "cursor-pointer" : "cursor-not-allowed opacity-60")}
        >
          <Checkbox
            aria-label={t("selectMeeting", { title: row.title })}
            checked={selection.isSelected(row)}
            disabled={!canToggle}
            onChange={() => selection.toggle(row)}
          />
          <span className={text}>{content}</span>
        </label>
      </li>
    );
  }
  return (
    <li>
      <div className={clsx(line, "pr-1")}>
        <AppLink href={meetingHref(row, locale)} title={row.title} className={text}>
          {content}
        </AppLink>
        <IconButton
          label={t("menuLabel", { title: row.title })}
          title={t("actions")}
          size="lg"
          aria-haspopup="dialog"
          data-meeting-menu={row.id}
          className="rounded-full text-ink-500"
          onClick={(event) => onMenu(row, event.currentTarget)}
        >
          <MoreIcon size={20} />
        </IconButton>
      </div>
    </li>
  );
}

function RowContent({ row, isGrouped }: Pick<PhoneMeetingRowProps, "row" | "isGrouped">) {
  const t = useTranslations("common.sessions");
  const { time, dateTime, duration, folder } = useMeetingFacts(row);
  return (
    <>
      <b
        dir="auto"
        lang={spokenLanguage(row.title)}
        className="line-clamp-2 font-medium text-[0.9375rem] leading-[1.45] [word-break:auto-phrase]"
      >
        {row.is_favorite && (
          <StarToggleIcon
            filled
            size={14}
            label={t("favorites")}
            className="mr-1 inline-block align-[-2px] text-warn-500"
          />
        )}
        <WholeWords>{row.title}</WholeWords>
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
