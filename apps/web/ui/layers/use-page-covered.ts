import { useSyncExternalStore } from "react";
import { isPageCovered, subscribeLayers } from "./open-layers";

/** Whether something lies over the page that nobody can look or reach past. */
export const usePageCovered = (): boolean => useSyncExternalStore(subscribeLayers, isPageCovered);
