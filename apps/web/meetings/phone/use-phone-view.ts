import { useRememberedState } from "../../navigation/use-remembered-state";
import { PHONE_LIST_STEP } from "./phone-meeting-list";
import type { PhoneSort } from "./phone-order";

interface PhoneState {
  sort: PhoneSort;
  /** How many meetings are on screen */
  shown: number;
  /** The filters in which that counts */
  filterKey: string;
  filtersOpen: boolean;
}

/** How a phone looks at the meetings. Other filters and another order begin anew. */
export function usePhoneView(filterKey: string) {
  const { state, change } = useRememberedState<PhoneState>("sessions-phone", () => ({
    sort: "newest",
    shown: PHONE_LIST_STEP,
    filterKey,
    filtersOpen: false,
  }));
  const { sort, shown } = state;
  if (state.filterKey !== filterKey) change({ shown: PHONE_LIST_STEP, filterKey });
  return {
    view: `${filterKey} ${sort}`,
    sort,
    setSort: (next: PhoneSort) => change({ sort: next, shown: PHONE_LIST_STEP }),
    shown,
    showMore: () => change({ shown: shown + PHONE_LIST_STEP }),
    isSheetOpen: state.filtersOpen,
    setSheetOpen: (filtersOpen: boolean) => change({ filtersOpen }),
  };
}
