import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { type DragEvent, useMemo, useState } from "react";
import type { Selection } from "../../lib/selection";
import { useStoredState } from "../../lib/use-stored-state";
import { useMediaQuery } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { ResponsiveTable, ResponsiveTableBody } from "../../ui";
import { areUsualWidths, clampColumnWidth, storedColumnWidths } from "./column-widths";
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

/** Names share what is left by the rest, the shortest first; what none of them needs goes to the title. */
const FREE_WIDTHS: Record<MovableColumn | "session", string> = {
  session: "minmax(12.5rem, auto)",
  project: "minmax(auto, max-content)",
  createdBy: "minmax(auto, max-content)",
  startedAt: "max-content",
  duration: "max-content",
  minutes: "var(--states)",
  actions: "max-content",
};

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

  // Each column is as wide as what it holds until the member sets a width; from then on the buttons take the rest.
  // Otherwise a column would grow to its left, away from the pointer that pulls at its right edge.
  const areFree = !hasAllColumns || areUsualWidths(widths);
  const widthOf = (column: MovableColumn | "session") =>
    areFree ? FREE_WIDTHS[column] : column === "actions" ? "minmax(7rem, 1fr)" : `${widths[column]}px`;

  return (
    <>
      <ResponsiveTable
        label={t("home")}
        columns={["3.5rem", ...(["session", ...columns] as const).map(widthOf)].join(" ")}
        // States stand one below the other before they take the room of names.
        className="[--states:min-content] 2xl:[--states:max-content]"
      >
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
    </>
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
