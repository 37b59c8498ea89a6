import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useMemo } from "react";
import { useLocale } from "use-intl";
import type { AppLocale } from "../../lib/locales";
import { useRememberedState } from "../../lib/use-remembered-state";
import { useStoredState } from "../../lib/use-stored-state";
import { useSteadyRows } from "../list/use-steady-rows";
import { useFolderName } from "../meeting/use-folder-name";
import { nextSort, type SortColumn, sortTable, type TableSort } from "./table-sort";

export const PAGE_SIZES = [10, 20, 50] as const;
export type PageSize = (typeof PAGE_SIZES)[number];

const DEFAULT_PAGE_SIZE = 20;
const PAGE_SIZE_KEY = "drovemark:sessions:page-size:v1";

export const pageSizeOf = (stored: string | null): PageSize =>
  PAGE_SIZES.find((size) => String(size) === stored) ?? DEFAULT_PAGE_SIZE;

interface TableView {
  sort: TableSort;
  page: number;
  /** Which filters, order and size the page number counts in; in others the first page is shown. */
  pageOf: string;
}

const START: TableView = { sort: null, page: 1, pageOf: "" };

/** The page of the table that is on screen, in its order. */
export function useTableRows(rows: MeetingListRow[], filterKey: string, isHeld: boolean) {
  const locale = useLocale() as AppLocale;
  const folderName = useFolderName();
  const { state, change } = useRememberedState("sessions-table", () => START);
  const { sort } = state;
  const [pageSize, setPageSize] = useStoredState(PAGE_SIZE_KEY, pageSizeOf);

  const view = JSON.stringify([filterKey, sort, pageSize]);
  const sorted = useMemo(() => sortTable(rows, sort, locale, folderName), [rows, sort, locale, folderName]);
  const steady = useSteadyRows(sorted, isHeld, view);

  const pageCount = Math.max(1, Math.ceil(steady.length / pageSize));
  const goTo = (page: number) => change({ page, pageOf: view });
  const chosenPage = state.pageOf === view ? state.page : 1;
  if (chosenPage > pageCount) goTo(pageCount);
  const page = Math.min(chosenPage, pageCount);
  const offset = (page - 1) * pageSize;

  return {
    rows: steady.slice(offset, offset + pageSize),
    total: steady.length,
    offset,
    page,
    pageCount,
    goTo,
    pageSize,
    setPageSize,
    sort,
    sortBy: (key: SortColumn) => change({ sort: nextSort(sort, key) }),
  };
}

export type TableRows = ReturnType<typeof useTableRows>;
