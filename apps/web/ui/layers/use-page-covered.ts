import { useSyncExternalStore } from "react";
import { isPageCovered, subscribeLayers } from "./open-layers";

/** Whether something lies over the page that nobody can look or reach past; what contains `own` doesn't count. */
export const usePageCovered = (own?: string): boolean =>
  useSyncExternalStore(subscribeLayers, () => isPageCovered(own));
