import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useRef, useState } from "react";
import { bringIntoView } from "../../lib/bring-into-view";
import { selectionOf, useSelectedIds } from "../../lib/selection";
import { useMediaQuery } from "../../lib/viewport";
import { canSelectMeeting } from "../../meeting-actions/facts/meeting-rules";
import { useBulkActions } from "../../meeting-actions/use-bulk-actions";
import { useTranslations } from "../../messages";
import { Notice, Panel } from "../../ui";
import { BulkBar } from "./bulk-bar";
import { MeetingBlocks } from "./meeting-blocks";
import { MeetingGrid } from "./meeting-grid";
import { TableFooter } from "./table-footer";
import { usePointedAt } from "./use-pointed-at";
import { useTableRows } from "./use-table-rows";
import type { TableView } from "./use-table-view";

const GRID_QUERY = "(min-width: 768px)";

interface MeetingsTableProps {
  /** Those that pass the filters, in the table's order */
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

  const { isPointedAt, area } = usePointedAt();
  const page = useTableRows(rows, view, isPointedAt || selectedIds[0].size > 0 || openMenu !== null);
  const selection = selectionOf(page.rows, selectedIds, canSelectMeeting);
  const count = selection.chosen.length;
  const bulk = useBulkActions(selection);
  // A meeting may go while its menu is open.
  if (openMenu !== null && !page.rows.some(({ id }) => id === openMenu)) setOpenMenu(null);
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
      <Panel className="relative" {...area}>
        {isGrid && count > 0 && (
          // Lies over the heads of the columns, so that no row moves, and stays in view when the page scrolls. The
          // page's upper padding, 8 px, counts when something sticks.
          <div className="sticky -top-2 z-20 h-0">
            <BulkBar
              count={count}
              bulk={bulk}
              className="h-9 rounded-t-card border-ink-200 border-b pr-4 pl-16"
            />
          </div>
        )}
        <Layout
          rows={page.rows}
          view={view}
          selection={selection}
          openMenu={openMenu}
          onMenuChange={changeMenu}
        />
        <TableFooter
          page={page}
          onTurn={(next) => {
            view.goTo(next);
            top.current?.scrollIntoView({ block: "start" });
          }}
          pageSize={page.pageSize}
          onPageSize={page.setPageSize}
        />
      </Panel>
      {count > 0 && !isGrid && (
        <BulkBar
          count={count}
          bulk={bulk}
          className="sticky bottom-0 z-20 flex-wrap gap-y-2 rounded-card border border-ink-200 p-3 shadow-pop"
        />
      )}
      {bulk.dialog}
    </div>
  );
}
