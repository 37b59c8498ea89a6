import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { type DragEvent, useMemo, useState } from "react";
import type { Selection } from "../../lib/selection";
import { useStoredState } from "../../lib/use-stored-state";
import { useMediaQuery } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { ResponsiveTable, ResponsiveTableBody } from "../../ui";
import {
  ACTIONS_COLUMN_WIDTH_PX,
  areUsualWidths,
  COLUMN_WIDTH_LIMITS,
  clampColumnWidth,
  storedColumnWidths,
  TITLE_SQUEEZE_PX,
} from "./column-widths";
import {
  COLUMN_LABELS,
  dropColumn,
  type MovableColumn,
  moveColumn,
  NARROW_COLUMNS,
  storedColumnOrder,
} from "./columns";
import { type ColumnArrangement, TableHead } from "./table-head";
import { TableRow } from "./table-row";
import type { TableView } from "./use-table-view";

const ALL_COLUMNS_QUERY = "(min-width: 1280px)";
const SELECT_COLUMN_WIDTH_PX = 56;

export interface MeetingLayoutProps {
  rows: readonly MeetingListRow[];
  view: TableView;
  selection: Selection<MeetingListRow>;
  /** The id of the meeting whose menu is open */
  openMenu: string | null;
  onMenuChange: (id: string, isOpen: boolean) => void;
}

/** The meetings in columns, which the member arranges and resizes where all of them fit. */
export function MeetingGrid({ rows, view, selection, openMenu, onMenuChange }: MeetingLayoutProps) {
  const t = useTranslations("common.sessions");
  const hasAllColumns = useMediaQuery(ALL_COLUMNS_QUERY);
  const { order, widths, announcement, ...arrangement } = useColumnArrangement();
  const columns = useMemo(
    () => (hasAllColumns ? order : order.filter((column) => NARROW_COLUMNS.includes(column))),
    [hasAllColumns, order],
  );

  // The title takes what the others leave until the member sets a width; from then on the buttons do. Otherwise a
  // column would grow to its left, away from the pointer that pulls at its right edge.
  const isTitleFree = !hasAllColumns || areUsualWidths(widths);
  const widthOf = (column: MovableColumn) =>
    column === "actions" ? ACTIONS_COLUMN_WIDTH_PX : widths[column];
  const total = columns.reduce(
    (sum, column) => sum + widthOf(column),
    SELECT_COLUMN_WIDTH_PX + widths.session,
  );

  const shownWidthOf = (column: MovableColumn) => {
    if (column === "actions" && !isTitleFree) return undefined;
    if (column === "project" && isTitleFree) {
      // Names of folders have the first right to what is free: most titles have room.
      const { default: usual, max } = COLUMN_WIDTH_LIMITS.project;
      return `clamp(${usual}px, 100cqw - ${total - usual}px, ${max}px)`;
    }
    return widthOf(column);
  };

  return (
    <div className="@container">
      <ResponsiveTable
        label={t("home")}
        className="table-fixed"
        minWidth={isTitleFree ? total - TITLE_SQUEEZE_PX : total}
      >
        <colgroup>
          <col style={{ width: SELECT_COLUMN_WIDTH_PX }} />
          <col style={{ width: isTitleFree ? undefined : widths.session }} />
          {columns.map((column) => (
            <col key={column} style={{ width: shownWidthOf(column) }} />
          ))}
        </colgroup>
        <TableHead
          columns={columns}
          arrangement={hasAllColumns ? { widths, ...arrangement } : undefined}
          selection={selection}
          sort={view.sort}
          onSort={view.sortBy}
        />
        <ResponsiveTableBody>
          {rows.map((row) => (
            <TableRow
              key={row.id}
              row={row}
              columns={columns}
              isNarrow={!hasAllColumns}
              selection={selection}
              isMenuOpen={openMenu === row.id}
              onMenuChange={(isOpen) => onMenuChange(row.id, isOpen)}
            />
          ))}
        </ResponsiveTableBody>
      </ResponsiveTable>
      <span aria-live="polite" className="sr-only">
        {announcement}
      </span>
    </div>
  );
}

/** The member's own order and widths of the columns, changed by dragging or by keys. */
function useColumnArrangement() {
  const t = useTranslations("common.sessions");
  const [widths, setWidths] = useStoredState(storedColumnWidths);
  const [order, setOrder] = useStoredState(storedColumnOrder);
  const [dragged, setDragged] = useState<MovableColumn | null>(null);
  const [announcement, setAnnouncement] = useState("");

  function reorder(next: readonly MovableColumn[]) {
    if (next === order) return;
    setOrder(next);
    const names = next.map((column) => t(COLUMN_LABELS[column]));
    setAnnouncement(t("columnOrderChanged", { columns: names.join(", ") }));
  }
  const arrangement: Omit<ColumnArrangement, "widths"> = {
    onResize: (column, width, shown) =>
      setWidths({ ...widths, ...shown, [column]: clampColumnWidth(column, width) }),
    gripProps: (column) => ({
      onDragStart: () => setDragged(column),
      onDragEnd: () => setDragged(null),
      onMove: (direction) => reorder(moveColumn(order, column, direction)),
    }),
    dropProps: (target) => ({
      onDragOver: (event: DragEvent) => dragged && event.preventDefault(),
      onDrop: (event: DragEvent) => {
        event.preventDefault();
        if (dragged) reorder(dropColumn(order, dragged, target));
        setDragged(null);
      },
    }),
  };
  return { order, widths, announcement, ...arrangement };
}
