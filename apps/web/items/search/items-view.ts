import { withQuery } from "@rurove/api-client/api-path";
import type { ItemFilter } from "@rurove/api-client/resources/items";
import { ITEM_TYPES, type ItemType } from "@rurove/desktop-contract/paths";
import { firstValue } from "../../navigation/define-route";
import type { ViewAddress } from "../../navigation/use-address-view";
import { PAGE_SIZE } from "../list/page-size";

export const ITEM_TABS = ["all", ...ITEM_TYPES] as const;

/** Which items of all meetings are looked at. */
export interface ItemsView {
  tab: "all" | ItemType;
  folder: string;
  /** Days of the meetings, as YYYY-MM-DD */
  from: string;
  to: string;
  q: string;
  offset: number;
}

export const EVERY_ITEM: ItemsView = { tab: "all", folder: "", from: "", to: "", q: "", offset: 0 };

export const itemsAddress: ViewAddress<ItemsView> = {
  read(query) {
    const offset = Number.parseInt(firstValue(query, "offset"), 10);
    return {
      tab: ITEM_TYPES.find((type) => type === firstValue(query, "tab")) ?? "all",
      folder: firstValue(query, "folder"),
      from: firstValue(query, "from"),
      to: firstValue(query, "to"),
      q: firstValue(query, "q").trim(),
      offset: Number.isSafeInteger(offset) && offset > 0 ? offset : 0,
    };
  },
  write: (locale, { tab, folder, from, to, q, offset }) =>
    withQuery(`/${locale}/items`, {
      tab: tab === "all" ? null : tab,
      folder: folder || null,
      from: from || null,
      to: to || null,
      q: q.trim() || null,
      offset: offset || null,
    }),
};

export const itemFilter = ({ tab, folder, from, to, q, offset }: ItemsView): ItemFilter => ({
  folder_id: folder,
  date_from: from,
  date_to: to,
  q,
  types: tab === "all" ? undefined : [tab],
  limit: PAGE_SIZE,
  offset,
});
