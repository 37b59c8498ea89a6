import { clsx } from "clsx";
import { MeetingRowMenu } from "../actions/meeting-row-menu";
import { MeetingBadges } from "../meeting/meeting-badges";
import { MeetingFacts } from "./meeting-facts";
import { MeetingTitle } from "./meeting-title";
import { SelectBox } from "./select-boxes";
import type { MeetingRowProps } from "./table-row";
import { useOpenMeeting } from "./use-open-meeting";

/** A meeting in a window too narrow for a table. */
export function MeetingBlock({ row, selection, isMenuOpen, onMenuChange }: MeetingRowProps) {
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
      <MeetingFacts row={row} withTime />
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
