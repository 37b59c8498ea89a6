import { useCallback } from "react";
import { getAppLocation } from "../../navigation/hash-router";
import { useRememberedState } from "../../navigation/history/use-remembered-state";
import { type MeetingFilters, NO_FILTERS } from "./meeting-filters";

interface FilterState extends MeetingFilters {
  /** Whether the filter panel of larger windows is open */
  filtersOpen: boolean;
}

/** A link may choose a folder; its panel then shows what is filtered. */
function filtersOfAddress(): FilterState {
  const project = new URLSearchParams(getAppLocation().search).get("project");
  return { ...NO_FILTERS, tab: "all", project: project || "all", filtersOpen: Boolean(project) };
}

export interface MeetingFiltering {
  filters: MeetingFilters;
  isOpen: boolean;
  /** The page has been returned to. */
  isRecalled: boolean;
  change: (part: Partial<FilterState>) => void;
  clear: () => void;
}

export function useMeetingFilters(): MeetingFiltering {
  const { state, change, isRecalled } = useRememberedState("sessions", filtersOfAddress);
  const clear = useCallback(() => change(NO_FILTERS), [change]);
  return { filters: state, isOpen: state.filtersOpen, isRecalled, change, clear };
}
