import { clsx } from "clsx";
import type { Selection } from "../actions/selection";
import type { useBulkAction } from "../actions/use-bulk-action";
import { BulkBar } from "./bulk-bar";
import { SelectAllBox } from "./select-boxes";

interface SelectionHeadProps {
  selection: Selection;
  bulk: ReturnType<typeof useBulkAction>;
}

/**
 * Lies over the head of the table: while meetings are chosen it says what can be done to them, without moving a row,
 * and stays in view when the page scrolls.
 */
export function SelectionHead({ selection, bulk }: SelectionHeadProps) {
  const count = selection.chosen.length;
  return (
    // The page's upper padding, 8 px, counts when something sticks.
    <div className={clsx("z-20 h-0", count > 0 ? "sticky -top-2" : "relative")}>
      <div
        className={clsx("flex h-9", count > 0 ? "rounded-t-card border-ink-200 border-b bg-surface" : "w-14")}
      >
        <SelectAllBox selection={selection} className="w-14 flex-none pl-5" />
        {count > 0 && (
          <BulkBar count={count} bulk={bulk} className="min-w-0 flex-1 rounded-t-card pr-4 pl-2" />
        )}
      </div>
    </div>
  );
}
