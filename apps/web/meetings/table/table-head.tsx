import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { type DragEventHandler, type KeyboardEvent, useId, useRef } from "react";
import type { Selection } from "../../lib/selection";
import { useTranslations } from "../../messages";
import { ResponsiveHeaderCell, ResponsiveTableHead } from "../../ui";
import { ColumnGrip, type ColumnGripHandlers } from "./column-grip";
import { ColumnResizer } from "./column-resizer";
import { COLUMN_WIDTH_LIMITS, type ColumnWidths, type ResizableColumn } from "./column-widths";
import type { MovableColumn } from "./columns";
import { COLUMN_LABELS } from "./columns";
import { SelectAllBox } from "./select-boxes";
import { ariaSort, SortButton } from "./sort-button";
import type { TableView } from "./use-table-view";

/** How the member has arranged the columns, and how they change that */
export interface ColumnArrangement {
  widths: ColumnWidths;
  /** Those whose widths nobody had set keep what they have on screen. */
  onResize: (column: ResizableColumn, width: number, shown: Partial<ColumnWidths>) => void;
  gripProps: (column: MovableColumn) => ColumnGripHandlers;
  dropProps: (target: MovableColumn) => { onDragOver: DragEventHandler; onDrop: DragEventHandler };
}

interface TableHeadProps {
  columns: readonly MovableColumn[];
  /** Absent where columns are neither moved nor resized */
  arrangement?: ColumnArrangement;
  selection: Selection<MeetingListRow>;
  sort: TableView["sort"];
  onSort: TableView["sortBy"];
}

/** A column's head is one stop for the Tab key: up and down lead to the other things that can be done there. */
function walkThroughHead(event: KeyboardEvent<HTMLElement>): void {
  const step = { ArrowUp: -1, ArrowDown: 1 }[event.key];
  if (!step) return;
  const controls = [...event.currentTarget.querySelectorAll<HTMLElement>("button, [role=separator]")];
  const next = controls[controls.indexOf(event.target as HTMLElement) + step];
  // Or the page would scroll as well.
  event.preventDefault();
  next?.focus();
}

export function TableHead({ columns, arrangement, selection, sort, onSort }: TableHeadProps) {
  const t = useTranslations("common.sessions");
  const keysHintId = useId();
  const cells = useRef<Partial<Record<ResizableColumn, HTMLElement | null>>>({});
  const shownWidths = (): Partial<ColumnWidths> =>
    Object.fromEntries(
      Object.entries(cells.current).flatMap(([name, cell]) => (cell ? [[name, cell.offsetWidth]] : [])),
    );
  // While meetings are chosen a bar lies over the heads: nothing under it may take the focus.
  const isCovered = selection.chosen.length > 0;

  const headOf = (column: MovableColumn | "session") => {
    const label = t(COLUMN_LABELS[column]);
    const isMovable = arrangement && column !== "session" && !isCovered;
    const isLast = column === columns.at(-1);
    const grip = isMovable && (
      <ColumnGrip
        column={column}
        label={label}
        isTabStop={column === "actions"}
        {...arrangement.gripProps(column)}
      />
    );
    if (column === "actions") {
      return (
        <ResponsiveHeaderCell
          key={column}
          aria-label={label}
          numeric
          sticky="end"
          className={clsx("group/head relative px-2 [[data-scrolls]_&]:sticky", isLast && "pr-4")}
          {...(isMovable && arrangement.dropProps(column))}
        >
          {grip}
          {label}
        </ResponsiveHeaderCell>
      );
    }
    const dir = sort?.key === column ? sort.dir : null;
    return (
      <ResponsiveHeaderCell
        key={column}
        ref={(cell) => {
          cells.current[column] = cell;
        }}
        // Or the controls in it would be read with every cell of the column.
        aria-label={label}
        aria-sort={ariaSort(dir)}
        numeric={column === "duration"}
        // Whoever takes hold of its edge finds it where it may be.
        style={{ minWidth: arrangement && COLUMN_WIDTH_LIMITS[column].min }}
        className={clsx("group/head relative px-2", column === "session" ? "pl-8" : "2xl:px-3")}
        onKeyDown={arrangement && walkThroughHead}
        {...(isMovable && arrangement.dropProps(column))}
      >
        {grip}
        {isCovered ? (
          label
        ) : (
          <SortButton
            label={label}
            dir={dir}
            arrowFirst={column === "duration"}
            describedBy={arrangement && keysHintId}
            onClick={() => onSort(column)}
          />
        )}
        {arrangement && !isCovered && (
          <ColumnResizer
            column={column}
            label={label}
            width={arrangement.widths[column]}
            onResize={(width) => arrangement.onResize(column, width, shownWidths())}
          />
        )}
      </ResponsiveHeaderCell>
    );
  };

  return (
    <ResponsiveTableHead>
      {/* Above the bar that covers the heads of the columns while meetings are chosen */}
      <ResponsiveHeaderCell sticky="start" className="relative z-21 p-0 [[data-scrolls]_&]:z-21">
        <SelectAllBox selection={selection} className="pl-5" />
        <span id={keysHintId} hidden>
          {t("columnKeys")}
        </span>
      </ResponsiveHeaderCell>
      {(["session", ...columns] as const).map(headOf)}
    </ResponsiveTableHead>
  );
}
