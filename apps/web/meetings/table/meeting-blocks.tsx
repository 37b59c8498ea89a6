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
        "flex cursor-pointer items-start border-ink-200 border-t py-1 pr-2.5",
        selection.isSelected(row) ? "bg-brand-soft" : "hover:bg-ink-50",
      )}
    >
      <SelectBox row={row} selection={selection} className="self-stretch pr-2 pl-5" />
      <div className="min-w-0 flex-1 py-2">
        <MeetingTitle row={row} wraps />
        <MeetingFacts row={row} inFull />
      </div>
      <div className="flex flex-wrap justify-end gap-1 py-2 pl-2">
        <MeetingBadges row={row} />
      </div>
      <MeetingRowMenu row={row} isOpen={isMenuOpen} onOpenChange={onMenuChange} />
    </li>
  );
}
