import { useRememberedState } from "../../navigation/history/use-remembered-state";
import type { PhoneSort } from "./phone-order";

export const PHONE_LIST_STEP = 20;

interface PhoneState {
  sort: PhoneSort;
  /** How many meetings are on screen */
  shown: number;
  /** The filters in which that counts */
  filterKey: string;
  filtersOpen: boolean;
}

export interface PhoneView extends Pick<PhoneState, "sort" | "shown"> {
  /** Changes with the filters and the order */
  key: string;
  setSort: (sort: PhoneSort) => void;
  showMore: () => void;
  isSheetOpen: boolean;
  setSheetOpen: (isOpen: boolean) => void;
}

/** How a phone looks at the meetings. Other filters and another order begin anew. */
export function usePhoneView(filterKey: string): PhoneView {
  const { state, change } = useRememberedState<PhoneState>("sessions-phone", () => ({
    sort: "newest",
    shown: PHONE_LIST_STEP,
    filterKey,
    filtersOpen: false,
  }));
  const { sort, shown } = state;
  if (state.filterKey !== filterKey) change({ shown: PHONE_LIST_STEP, filterKey });
  return {
    key: `${filterKey} ${sort}`,
    sort,
    setSort: (next) => change({ sort: next, shown: PHONE_LIST_STEP }),
    shown,
    showMore: () => change({ shown: shown + PHONE_LIST_STEP }),
    isSheetOpen: state.filtersOpen,
    setSheetOpen: (filtersOpen) => change({ filtersOpen }),
  };
}
