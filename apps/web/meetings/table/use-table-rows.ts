import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useEffect, useMemo } from "react";
import { useLocale } from "use-intl";
import { useStoredState } from "../../lib/use-stored-state";
import { useSteadyRows } from "../list/use-steady-rows";
import { useFolderName } from "../meeting/use-folder-name";
import { sortTable } from "./table-sort";
import type { TableView } from "./use-table-view";

export const PAGE_SIZES = [10, 20, 50] as const;
export type PageSize = (typeof PAGE_SIZES)[number];

const DEFAULT_PAGE_SIZE = 20;
const PAGE_SIZE_KEY = "drovemark:sessions:page-size:v1";

export const pageSizeOf = (stored: string | null): PageSize =>
  PAGE_SIZES.find((size) => String(size) === stored) ?? DEFAULT_PAGE_SIZE;

/** The page of the table that is on screen, in its order. */
export function useTableRows(rows: MeetingListRow[], view: TableView, isHeld: boolean) {
  const { filterKey, sort, sortBy, goTo } = view;
  const locale = useLocale();
  const folderName = useFolderName();
  const [pageSize, setPageSize] = useStoredState(PAGE_SIZE_KEY, pageSizeOf);

  const sorted = useMemo(() => sortTable(rows, sort, locale, folderName), [rows, sort, locale, folderName]);
  const steady = useSteadyRows(sorted, isHeld, JSON.stringify([filterKey, sort, pageSize]));

  const pageCount = Math.max(1, Math.ceil(steady.length / pageSize));
  const page = Math.min(view.page, pageCount);
  useEffect(() => {
    // What comes back later must not turn the page.
    if (view.page > pageCount) goTo(pageCount);
  });
  const offset = (page - 1) * pageSize;

  return {
    rows: steady.slice(offset, offset + pageSize),
    total: steady.length,
    offset,
    page,
    pageCount,
    goTo,
    pageSize,
    setPageSize(size: PageSize) {
      setPageSize(size);
      goTo(1);
    },
    sort,
    sortBy,
  };
}

export type TableRows = ReturnType<typeof useTableRows>;
