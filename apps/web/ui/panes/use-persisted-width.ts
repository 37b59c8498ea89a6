import { useCallback } from "react";
import { type StoredChoice, storedChoice } from "../../lib/stored-choice";
import type { StoredKey } from "../../lib/stored-key";
import { useStoredState } from "../../lib/use-stored-state";
import { useIsWidest } from "../../lib/viewport";

interface PaneLimits {
  /** All widths are shares of the row in percent */
  min: number;
  max: number;
  default: number;
  /** In the widest windows, where it differs */
  widest?: number;
  step: number;
  /** Below this breakpoint the panes stand one above the other */
  wideFrom: "md" | "xl";
}

export interface PaneSpec<Key extends StoredKey = StoredKey>
  extends PaneLimits,
    StoredChoice<number | null, Key> {}

export const storedPane = <Key extends StoredKey>(key: Key, limits: PaneLimits): PaneSpec<Key> => ({
  ...limits,
  ...storedChoice(key, (stored): number | null => {
    const width = Number.parseFloat(stored ?? "");
    return width >= limits.min && width <= limits.max ? width : null;
  }),
});

/** The width that the user gave a pane, kept for the next time; null gives it back its usual one. */
export function usePersistedWidth(pane: PaneSpec): [width: number, setWidth: (width: number | null) => void] {
  const { min, max } = pane;
  const isWidest = useIsWidest();
  const [own, store] = useStoredState(pane);
  const setWidth = useCallback(
    (wanted: number | null) =>
      store(wanted === null ? null : Math.round(Math.min(max, Math.max(min, wanted)) * 10) / 10),
    [min, max, store],
  );
  return [own ?? ((isWidest && pane.widest) || pane.default), setWidth];
}
