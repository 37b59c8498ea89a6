import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { useLocale } from "use-intl";
import { MoreIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { Checkbox, IconButton } from "../../ui";
import type { Selection } from "../actions/selection";
import { meetingHref } from "../meeting/meeting-href";
import { PhoneRowContent } from "./phone-row-content";

interface PhoneMeetingRowProps {
  row: MeetingListRow;
  isGrouped: boolean;
  /** While meetings are being chosen a press chooses instead of opening */
  selection: Selection | null;
  onMenu: (row: MeetingListRow, opener: HTMLElement) => void;
}

const text = "min-h-16 min-w-0 flex-1 py-[11px]";
/** Lines between meetings begin where their texts do. */
const line = "ml-4 flex items-center border-ink-200 border-t [li:first-child>&]:border-t-0";

export function PhoneMeetingRow({ row, isGrouped, selection, onMenu }: PhoneMeetingRowProps) {
  const t = useTranslations("common.sessions");
  const locale = useLocale();
  const content = <PhoneRowContent row={row} isGrouped={isGrouped} />;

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
          className="rounded-full text-ink-500"
          onClick={(event) => onMenu(row, event.currentTarget)}
        >
          <MoreIcon size={20} />
        </IconButton>
      </div>
    </li>
  );
}
