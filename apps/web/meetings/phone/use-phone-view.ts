import { useRememberedState } from "../../lib/use-remembered-state";
import { PHONE_LIST_STEP } from "./phone-meeting-list";
import type { PhoneSort } from "./phone-order";

interface PhoneView {
  sort: PhoneSort;
  /** How many meetings are on screen, with the filters and the order of `shownOf`; with others it begins anew. */
  shown: number;
  shownOf: string;
  filtersOpen: boolean;
}

const START: PhoneView = { sort: "newest", shown: PHONE_LIST_STEP, shownOf: "", filtersOpen: false };

/** How a phone looks at the meetings. */
export function usePhoneView(filterKey: string) {
  const { state, change } = useRememberedState("sessions-phone", () => START);
  const view = `${filterKey} ${state.sort}`;
  const shown = state.shownOf === view ? state.shown : PHONE_LIST_STEP;
  return {
    view,
    sort: state.sort,
    setSort: (sort: PhoneSort) => change({ sort }),
    shown,
    showMore: () => change({ shown: shown + PHONE_LIST_STEP, shownOf: view }),
    isSheetOpen: state.filtersOpen,
    setSheetOpen: (filtersOpen: boolean) => change({ filtersOpen }),
  };
}
