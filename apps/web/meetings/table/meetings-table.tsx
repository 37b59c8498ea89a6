import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useRef, useState } from "react";
import { useMediaQuery } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { Notice, Panel } from "../../ui";
import { selectionOf, useSelectedIds } from "../actions/selection";
import { useBulkAction } from "../actions/use-bulk-action";
import { BulkBar } from "./bulk-bar";
import { MeetingBlocks } from "./meeting-blocks";
import { MeetingGrid } from "./meeting-grid";
import { SelectionHead } from "./selection-head";
import { TableFooter } from "./table-footer";
import { useTableRows } from "./use-table-rows";
import type { TableView } from "./use-table-view";

const GRID_QUERY = "(min-width: 1024px)";

/** For what appears above meetings that were chosen further down. */
const bringIntoView = (element: HTMLElement | null) => element?.scrollIntoView({ block: "nearest" });

interface MeetingsTableProps {
  /** Those that pass the filters */
  rows: MeetingListRow[];
  view: TableView;
}

/** The meetings of larger windows, page by page: to sort, to open, and to change one or many. */
export function MeetingsTable({ rows, view }: MeetingsTableProps) {
  const t = useTranslations("common.sessions");
  const isGrid = useMediaQuery(GRID_QUERY);
  const top = useRef<HTMLDivElement>(null);
  const selectedIds = useSelectedIds();
  const [openMenu, setOpenMenu] = useState<string | null>(null);

  const table = useTableRows(rows, view, selectedIds[0].size > 0 || openMenu !== null);
  const selection = selectionOf(table.rows, selectedIds);
  const bulk = useBulkAction(selection);
  // A meeting may go while its menu is open.
  if (openMenu !== null && !table.rows.some(({ id }) => id === openMenu)) setOpenMenu(null);
  // A star may be answered late, when another meeting's menu is open.
  const changeMenu = (id: string, isOpen: boolean) =>
    setOpenMenu((now) => (isOpen ? id : now === id ? null : now));

  const Layout = isGrid ? MeetingGrid : MeetingBlocks;
  return (
    <div ref={top} className="flex scroll-mt-3 flex-col gap-3">
      {bulk.errorCode && (
        <div ref={bringIntoView}>
          <Notice tone="danger" announce="alert">
            {t("actionFailed", { code: bulk.errorCode })}
          </Notice>
        </div>
      )}
      <Panel className="relative">
        {isGrid && <SelectionHead selection={selection} bulk={bulk} />}
        <Layout table={table} selection={selection} openMenu={openMenu} onMenuChange={changeMenu} />
        <TableFooter table={table} onTurned={() => top.current?.scrollIntoView({ block: "start" })} />
      </Panel>
      {selection.chosen.length > 0 && !isGrid && (
        <BulkBar
          count={selection.chosen.length}
          bulk={bulk}
          className="sticky bottom-0 z-20 flex-wrap gap-y-2 rounded-card border border-ink-200 p-3 shadow-pop"
        />
      )}
      {bulk.dialog}
    </div>
  );
}
