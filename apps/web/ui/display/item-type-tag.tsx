import type { ItemType } from "@rurove/desktop-contract/paths";

interface ItemTypeTagProps {
  type: ItemType;
  /** What it is called */
  children: string;
}

/** Of which kind an item is, where items of all kinds stand in one list. */
export const ItemTypeTag = ({ type, children }: ItemTypeTagProps) => (
  <span data-type={type} className="ui-item-type">
    {children}
  </span>
);
