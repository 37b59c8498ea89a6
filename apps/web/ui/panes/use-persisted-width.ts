import { useCallback } from "react";
import { useStoredState } from "../../lib/use-stored-state";

export interface PaneSpec {
  /** All widths are shares of the row in percent */
  min: number;
  max: number;
  default: number;
  step: number;
  storageKey: string;
  /** Below this breakpoint the panes stand one above the other */
  wideFrom: "md" | "xl";
}

/** The width that the user gave a pane, kept for the next time. */
export function usePersistedWidth(pane: PaneSpec): [width: number, setWidth: (width: number) => void] {
  const { min, max, storageKey } = pane;
  const [width, store] = useStoredState(storageKey, (stored) => readWidth(stored, pane));
  const setWidth = useCallback(
    (wanted: number) => store(Math.round(Math.min(max, Math.max(min, wanted)) * 10) / 10),
    [min, max, store],
  );
  return [width, setWidth];
}

function readWidth(stored: string | null, pane: PaneSpec): number {
  const width = Number.parseFloat(stored ?? "");
  return width >= pane.min && width <= pane.max ? width : pane.default;
}
