import { useCallback } from "react";
import { type StoredChoice, storedChoice } from "../../lib/stored-choice";
import type { StoredKey } from "../../lib/stored-key";
import { useStoredState } from "../../lib/use-stored-state";

interface PaneLimits {
  /** All widths are shares of the row in percent */
  min: number;
  max: number;
  default: number;
  step: number;
  /** Below this breakpoint the panes stand one above the other */
  wideFrom: "md" | "xl";
}

export interface PaneSpec<Key extends StoredKey = StoredKey> extends PaneLimits, StoredChoice<number, Key> {}

export const storedPane = <Key extends StoredKey>(key: Key, limits: PaneLimits): PaneSpec<Key> => ({
  ...limits,
  ...storedChoice(key, (stored) => {
    const width = Number.parseFloat(stored ?? "");
    return width >= limits.min && width <= limits.max ? width : limits.default;
  }),
});

/** The width that the user gave a pane, kept for the next time. */
export function usePersistedWidth(pane: PaneSpec): [width: number, setWidth: (width: number) => void] {
  const { min, max } = pane;
  const [width, store] = useStoredState(pane);
  const setWidth = useCallback(
    (wanted: number) => store(Math.round(Math.min(max, Math.max(min, wanted)) * 10) / 10),
    [min, max, store],
  );
  return [width, setWidth];
}
