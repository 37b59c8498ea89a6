import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { useDisplayTimeZone } from "../../lib/format";
import type { AppLocale } from "../../lib/locales";
import { useTranslations } from "../../messages";
import { Badge, ResponsiveCell, ResponsiveRow } from "../../ui";
import { MeetingRowMenu } from "../actions/meeting-row-menu";
import type { Selection } from "../actions/selection";
import { MeetingBadges } from "../meeting/meeting-badges";
import { formatDurationLabel, formatMeetingDate, formatMeetingDateTime } from "../meeting/meeting-dates";
import { useFolderName } from "../meeting/use-folder-name";
import type { MovableColumn } from "./column-order";
import { MeetingFacts } from "./meeting-facts";
import { MeetingTitle } from "./meeting-title";
import { SelectBox } from "./select-boxes";
import { ShortenedCell, TruncatedCell } from "./truncated-cell";
import { useOpenMeeting } from "./use-open-meeting";

export interface MeetingRowProps {
  row: MeetingListRow;
  selection: Selection;
  isMenuOpen: boolean;
  onMenuChange: (isOpen: boolean) => void;
}

interface TableRowProps extends MeetingRowProps {
  columns: readonly MovableColumn[];
  /** Not every column is shown: what they say stands under the title */
  isNarrow: boolean;
}

export function TableRow({ row, columns, isNarrow, selection, isMenuOpen, onMenuChange }: TableRowProps) {
  const t = useTranslations("common.sessions");
  const locale = useLocale() as AppLocale;
  const zone = useDisplayTimeZone();
  const folderName = useFolderName();
  const open = useOpenMeeting(row);

  const cells: Record<MovableColumn, () => ReactNode> = {
    project: () => <TruncatedCell value={folderName(row.project_id, row.project_name)} />,
    createdBy: () => (
      <div className="flex flex-wrap gap-x-2">
        <TruncatedCell value={row.created_by_name ?? t("unknownCreator")} />
        {row.created_by_left && <Badge>{t("creatorLeft")}</Badge>}
      </div>
    ),
    startedAt: () => (
      <ShortenedCell
        value={formatMeetingDate(row.created_at, locale, zone)}
        full={formatMeetingDateTime(row.created_at, locale, zone)}
      />
    ),
    duration: () => formatDurationLabel(row.duration_seconds, t),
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
      <ResponsiveCell className="h-13 p-0 pb-px">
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
          className={clsx(column === "actions" ? "pr-2.5 pl-0" : "px-2", space)}
        >
          {cells[column]()}
        </ResponsiveCell>
      ))}
    </ResponsiveRow>
  );
}
