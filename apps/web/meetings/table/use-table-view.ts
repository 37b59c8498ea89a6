import { useRememberedState } from "../../navigation/history/use-remembered-state";
import { nextSort, type SortColumn, type TableSort } from "./table-sort";

interface TableState {
  sort: TableSort;
  page: number;
  /** The filters in which the page counts */
  filterKey: string;
}

export interface TableView extends TableState {
  sortBy: (key: SortColumn) => void;
  goTo: (page: number) => void;
}

/** How the table is looked at: kept by the page, since the table goes whenever there is nothing to show in it. */
export function useTableView(filterKey: string): TableView {
  const { state, change } = useRememberedState<TableState>("sessions-table", () => ({
    sort: null,
    page: 1,
    filterKey,
  }));
  if (state.filterKey !== filterKey) change({ page: 1, filterKey });
  return {
    ...state,
    filterKey,
    sortBy: (key) => change({ sort: nextSort(state.sort, key), page: 1 }),
    goTo: (page) => change({ page }),
  };
}
