import { useState } from "react";
import { useStoredState } from "../../lib/use-stored-state";
import { useMediaQuery } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { ResponsiveTable, ResponsiveTableBody } from "../../ui";
import type { Selection } from "../actions/selection";
import type { MovableColumn } from "./column-order";
import {
  ACTIONS_COLUMN_WIDTH_PX,
  COLUMN_WIDTHS_KEY,
  clampColumnWidth,
  columnWidthsOf,
  type ResizableColumn,
} from "./column-widths";
import { COLUMN_LABELS, NARROW_COLUMNS } from "./columns";
import { TableHead } from "./table-head";
import { TableRow } from "./table-row";
import { useColumnOrder } from "./use-column-order";
import type { TableRows } from "./use-table-rows";

const ALL_COLUMNS_QUERY = "(min-width: 1280px)";
const SELECT_COLUMN_WIDTH_PX = 56;
/** In a window that is a little too narrow all columns shrink by this much before the table scrolls. */
const SQUEEZE = 0.92;

export interface MeetingLayoutProps {
  table: TableRows;
  selection: Selection;
  /** The id of the meeting whose menu is open */
  openMenu: string | null;
  onMenuChange: (id: string, isOpen: boolean) => void;
}

/** The meetings in columns, which the member arranges and resizes where all of them fit. */
export function MeetingGrid({ table, selection, openMenu, onMenuChange }: MeetingLayoutProps) {
  const t = useTranslations("common.sessions");
  const hasAllColumns = useMediaQuery(ALL_COLUMNS_QUERY);
  const [widths, setWidths] = useStoredState(COLUMN_WIDTHS_KEY, columnWidthsOf, JSON.stringify);
  const [announcement, setAnnouncement] = useState("");
  const order = useColumnOrder((next) =>
    setAnnouncement(
      t("columnOrderChanged", { columns: next.map((column) => t(COLUMN_LABELS[column])).join(", ") }),
    ),
  );
  const columns = hasAllColumns
    ? order.order
    : order.order.filter((column) => NARROW_COLUMNS.includes(column));

  const widthOf = (column: MovableColumn | "session") =>
    column === "actions" ? ACTIONS_COLUMN_WIDTH_PX : widths[column];
  const total = (["session", ...columns] as const).reduce(
    (sum, column) => sum + widthOf(column),
    SELECT_COLUMN_WIDTH_PX,
  );
  // With all its columns the table fills the window in proportion; with few of them the title takes what is left.
  const share = (width: number) => (hasAllColumns ? `${(width / total) * 100}%` : width);
  const resize = (column: ResizableColumn, width: number) =>
    setWidths({ ...widths, [column]: clampColumnWidth(column, width) });

  return (
    <>
      <ResponsiveTable label={t("home")} className="table-fixed" minWidth={total * SQUEEZE}>
        <colgroup>
          <col style={{ width: share(SELECT_COLUMN_WIDTH_PX) }} />
          <col style={{ width: hasAllColumns ? share(widthOf("session")) : undefined }} />
          {columns.map((column) => (
            <col key={column} style={{ width: share(widthOf(column)) }} />
          ))}
        </colgroup>
        <TableHead
          columns={columns}
          arrangement={hasAllColumns ? { order, widths, onResize: resize } : undefined}
          sort={table.sort}
          onSort={table.sortBy}
        />
        <ResponsiveTableBody>
          {table.rows.map((row) => (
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
    </>
  );
}
