import { clsx } from "clsx";
import { memo } from "react";
import { MeetingBadges } from "../../meeting-actions/facts/meeting-badges";
import { MeetingRowMenu } from "../../meeting-actions/meeting-row-menu";
import { useTranslations } from "../../messages";
import type { MeetingLayoutProps } from "./meeting-grid";
import { MeetingFacts, MeetingTitle } from "./meeting-title";
import { SelectAllBox, SelectBox } from "./select-boxes";
import { SortButton } from "./sort-button";
import { looksSame, type MeetingRowProps, useOpenMeeting } from "./table-row";

/** The meetings in a window too narrow for columns. */
export function MeetingBlocks({ rows, view, selection, openMenu, onMenuChange }: MeetingLayoutProps) {
  const t = useTranslations("common.sessions");
  const dir = view.sort?.key === "session" ? view.sort.dir : null;
  return (
    <>
      <div className="flex items-center text-ink-600 text-xs">
        <SelectAllBox selection={selection} className="pr-2 pl-5" />
        <SortButton label={t("columnSession")} dir={dir} onClick={() => view.sortBy("session")} />
      </div>
      <ul aria-label={t("home")}>
        {rows.map((row) => (
          <MeetingBlock
            key={row.id}
            row={row}
            selection={selection}
            isMenuOpen={openMenu === row.id}
            onMenuChange={(isOpen) => onMenuChange(row.id, isOpen)}
          />
        ))}
      </ul>
    </>
  );
}

const MeetingBlock = memo(DrawnBlock, looksSame);

function DrawnBlock({ row, selection, isMenuOpen, onMenuChange }: MeetingRowProps) {
  const open = useOpenMeeting(row);
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the title is the link for the keyboard
    <li
      onClick={open}
      className={clsx(
        "cursor-pointer border-ink-200 border-t py-3 pr-2.5 pl-5",
        selection.isSelected(row) ? "bg-brand-soft" : "hover:bg-ink-50",
      )}
    >
      <MeetingTitle row={row} wraps />
      <MeetingFacts row={row} inFull />
      <div className="flex flex-wrap gap-1 pt-1.5 pl-6">
        <MeetingBadges row={row} />
      </div>
      <div className="flex items-center justify-between">
        <SelectBox row={row} selection={selection} className="pr-6" />
        <MeetingRowMenu row={row} isOpen={isMenuOpen} onOpenChange={onMenuChange} />
      </div>
    </li>
  );
}
