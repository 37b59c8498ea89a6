import { useRememberedState } from "../../navigation/use-remembered-state";
import { nextSort, type SortColumn, type TableSort } from "./table-sort";

interface TableState {
  sort: TableSort;
  page: number;
  /** The filters in which the page counts */
  filterKey: string;
}

/** How the table is looked at: kept by the page, since the table goes whenever there is nothing to show in it. */
export function useTableView(filterKey: string) {
  const { state, change } = useRememberedState<TableState>("sessions-table", () => ({
    sort: null,
    page: 1,
    filterKey,
  }));
  const { sort, page } = state;
  if (state.filterKey !== filterKey) change({ page: 1, filterKey });
  return {
    filterKey,
    sort,
    sortBy: (key: SortColumn) => change({ sort: nextSort(sort, key), page: 1 }),
    page,
    goTo: (next: number) => change({ page: next }),
  };
}

export type TableView = ReturnType<typeof useTableView>;
