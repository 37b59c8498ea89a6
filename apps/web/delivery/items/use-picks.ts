import type { ItemType } from "@rurove/desktop-contract/paths";
import { useState } from "react";
import { groupByType } from "./group-by-type";

interface PickableItem {
  id: string;
  type: ItemType;
}

export interface Picks<Item extends PickableItem> {
  /** What will be sent, in the order of the minutes */
  picked: Item[];
  canPick: (item: Item) => boolean;
  isPicked: (item: Item) => boolean;
  pick: (items: readonly Item[], isPicked: boolean) => void;
  clear: () => void;
}

/** The items that the member has chosen. One that can't be chosen any more counts no longer. */
export function usePicks<Item extends PickableItem>(
  items: readonly Item[],
  canPick: (item: Item) => boolean,
  { initial, onPick }: { initial: readonly string[]; onPick?: () => void },
): Picks<Item> {
  const [ids, setIds] = useState<ReadonlySet<string>>(() => new Set(initial));
  const isPicked = (item: Item) => ids.has(item.id) && canPick(item);
  return {
    picked: groupByType(items).flatMap((group) => group.items.filter(isPicked)),
    canPick,
    isPicked,
    pick(changed, isNowPicked) {
      const next = new Set(ids);
      for (const { id } of changed) isNowPicked ? next.add(id) : next.delete(id);
      setIds(next);
      onPick?.();
    },
    clear: () => setIds(new Set()),
  };
}
