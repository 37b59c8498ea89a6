import { useCallback, useState } from "react";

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
  const [width, setWidth] = useState(() => readWidth(pane));
  const { min, max, storageKey } = pane;

  const change = useCallback(
    (wanted: number) => {
      const next = Math.round(Math.min(max, Math.max(min, wanted)) * 10) / 10;
      setWidth(next);
      try {
        localStorage.setItem(storageKey, String(next));
      } catch {
        // The width then holds while the page is open.
      }
    },
    [min, max, storageKey],
  );
  return [width, change];
}

function readWidth(pane: PaneSpec): number {
  try {
    const stored = Number.parseFloat(localStorage.getItem(pane.storageKey) ?? "");
    return stored >= pane.min && stored <= pane.max ? stored : pane.default;
  } catch {
    return pane.default;
  }
}
