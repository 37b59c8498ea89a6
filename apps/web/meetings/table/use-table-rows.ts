import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useEffect } from "react";
import { type Page, pageOf } from "../../lib/page-of";
import { storedOption } from "../../lib/stored-choice";
import { useSteadyRows } from "../../lib/use-steady-rows";
import { useStoredState } from "../../lib/use-stored-state";
import type { TableView } from "./use-table-view";

export const PAGE_SIZES = [10, 20, 50] as const;
export type PageSize = (typeof PAGE_SIZES)[number];

export const storedPageSize = storedOption("drovemark:sessions:page-size:v1", PAGE_SIZES, 20);

export interface TableRows extends Page<MeetingListRow> {
  pageSize: PageSize;
  setPageSize: (size: PageSize) => void;
}

/** The page of the table that is on screen. */
export function useTableRows(rows: MeetingListRow[], view: TableView, isHeld: boolean): TableRows {
  const { filterKey, sort, goTo } = view;
  const [pageSize, setPageSize] = useStoredState(storedPageSize);

  const steady = useSteadyRows(rows, isHeld, JSON.stringify([filterKey, sort, pageSize]));
  const page = pageOf(steady, view.page, pageSize);
  useEffect(() => {
    // What comes back later must not turn the page.
    if (view.page > page.pageCount) goTo(page.pageCount);
  });
  return {
    ...page,
    pageSize,
    setPageSize(size) {
      setPageSize(size);
      goTo(1);
    },
  };
}
