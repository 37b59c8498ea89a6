import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { type MouseEvent, memo, type ReactNode } from "react";
import { useLocale } from "use-intl";
import type { Selection } from "../../lib/selection";
import { MeetingBadges } from "../../meeting-actions/facts/meeting-badges";
import { meetingHref } from "../../meeting-actions/facts/meeting-href";
import { useMeetingFacts } from "../../meeting-actions/facts/use-meeting-facts";
import { MeetingRowMenu } from "../../meeting-actions/meeting-row-menu";
import { useTranslations } from "../../messages";
import { useAppRouter } from "../../navigation/route-context";
import { Badge, ResponsiveCell, ResponsiveRow } from "../../ui";
import type { MovableColumn } from "./columns";
import { MeetingFacts, MeetingTitle } from "./meeting-title";
import { SelectBox } from "./select-boxes";
import { ShortenedCell, TruncatedCell } from "./truncated-cell";

export interface MeetingRowProps {
  row: MeetingListRow;
  selection: Selection<MeetingListRow>;
  isMenuOpen: boolean;
  onMenuChange: (isOpen: boolean) => void;
}

interface TableRowProps extends MeetingRowProps {
  columns: readonly MovableColumn[];
  /** Not every column is shown: what they say stands under the title */
  isNarrow: boolean;
}

/** Most of what happens in the table leaves most rows as they are. The functions do the same in all their versions. */
export const looksSame = (before: MeetingRowProps, now: MeetingRowProps): boolean =>
  before.row === now.row &&
  before.isMenuOpen === now.isMenuOpen &&
  before.selection.isSelected(before.row) === now.selection.isSelected(now.row);

export const TableRow = memo(
  DrawnRow,
  (before, now) =>
    looksSame(before, now) && before.columns === now.columns && before.isNarrow === now.isNarrow,
);

function DrawnRow({ row, columns, isNarrow, selection, isMenuOpen, onMenuChange }: TableRowProps) {
  const t = useTranslations("common.sessions");
  const { folder, creator, date, dateTime, duration } = useMeetingFacts(row);
  const open = useOpenMeeting(row);

  const cells: Record<MovableColumn, () => ReactNode> = {
    project: () => <TruncatedCell value={folder} />,
    createdBy: () => (
      <div className="flex flex-wrap gap-x-2">
        <TruncatedCell value={creator} />
        {row.created_by_left && <Badge>{t("creatorLeft")}</Badge>}
      </div>
    ),
    startedAt: () => <ShortenedCell value={date} full={dateTime} />,
    duration: () => duration,
    minutes: () => (
      <div className="flex flex-wrap gap-x-1 gap-y-0.5">
        <MeetingBadges row={row} />
      </div>
    ),
    actions: () => <MeetingRowMenu row={row} isOpen={isMenuOpen} onOpenChange={onMenuChange} />,
  };

  const space = isNarrow ? "py-2" : "pt-px pb-0.5";
  return (
    <ResponsiveRow
      onClick={open}
      className={selection.isSelected(row) ? "bg-brand-soft [--row:var(--color-brand-soft)]" : undefined}
    >
      <ResponsiveCell sticky className="min-h-12.75 p-0">
        <SelectBox row={row} selection={selection} className="pl-5" />
      </ResponsiveCell>
      <ResponsiveCell kind="primary" className={clsx("px-2", space)}>
        <MeetingTitle row={row} />
        {isNarrow && <MeetingFacts row={row} />}
      </ResponsiveCell>
      {columns.map((column) => (
        <ResponsiveCell
          key={column}
          kind={column === "actions" ? "actions" : "value"}
          numeric={column === "duration"}
          sticky={column === "actions"}
          className={clsx(
            column === "actions" ? "pr-2.5 pl-0" : "px-2 2xl:px-3",
            column === "minutes" && "grid-cols-[auto]",
            space,
          )}
        >
          {cells[column]()}
        </ResponsiveCell>
      ))}
    </ResponsiveRow>
  );
}

const CONTROLS = "a, button, input, label";

/** A press anywhere on a row opens its meeting, unless it was meant for a control or selected some text. */
export function useOpenMeeting(row: MeetingListRow) {
  const locale = useLocale();
  const { push } = useAppRouter();
  return ({ target, currentTarget }: MouseEvent) => {
    // Presses in a menu that was opened from the row arrive too, since they climb the component tree.
    if (!currentTarget.contains(target as Node) || (target as Element).closest(CONTROLS)) return;
    if (window.getSelection()?.toString()) return;
    push(meetingHref(row, locale));
  };
}
