import type { ItemType } from "@rurove/desktop-contract/paths";
import { itemTypes } from "../../document/vocabulary";

export interface TypeGroup<Item> {
  type: ItemType;
  items: Item[];
}

/** As the minutes list them; within a type the items keep their order. */
export const groupByType = <Item extends { type: ItemType }>(items: readonly Item[]): TypeGroup<Item>[] =>
  itemTypes
    .map((type) => ({ type, items: items.filter((item) => item.type === type) }))
    .filter((group) => group.items.length > 0);
