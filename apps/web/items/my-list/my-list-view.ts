import { withQuery } from "@rurove/api-client/api-path";
import type { SavedItemFilter } from "@rurove/api-client/resources/items";
import { ITEM_TYPES, type ItemType } from "@rurove/desktop-contract/paths";
import { firstValue } from "../../navigation/define-route";
import type { ViewAddress } from "../../navigation/use-address-view";
import { PAGE_SIZE } from "../list/page-size";

export const DUE_FILTERS = ["overdue", "today", "week", "none"] as const;
export type DueFilter = (typeof DUE_FILTERS)[number];

/** The first is the one that each tab begins with. */
export const SORTS = { open: ["due", "saved", "meeting"], done: ["done", "saved"] } as const;
export type MyListTab = keyof typeof SORTS;
export type MyListSort = (typeof SORTS)[MyListTab][number];

export interface MyListView {
  tab: MyListTab;
  due: DueFilter | "";
  sort: MyListSort;
  q: string;
  type: ItemType | "";
  folder: string;
  offset: number;
}

/** What another tab begins with */
export const startOf = (tab: MyListTab) => ({ tab, due: "", sort: SORTS[tab][0] }) as const;
export const NO_FILTERS = { q: "", type: "", folder: "", due: "" } as const;

export const myListAddress: ViewAddress<MyListView> = {
  read(query) {
    const value = (key: string) => firstValue(query, key);
    const tab = value("tab") === "done" ? "done" : "open";
    const offset = Number(value("offset"));
    return {
      tab,
      due: (tab === "open" && DUE_FILTERS.find((due) => due === value("due"))) || "",
      sort: SORTS[tab].find((sort) => sort === value("sort")) ?? SORTS[tab][0],
      q: value("q").trim(),
      type: ITEM_TYPES.find((type) => type === value("type")) ?? "",
      folder: value("folder"),
      offset: Number.isSafeInteger(offset) && offset > 0 ? offset : 0,
    };
  },
  write: (locale, { tab, due, sort, q, type, folder, offset }) =>
    withQuery(`/${locale}/items/saved`, {
      tab: tab === "done" ? tab : null,
      due: (tab === "open" && due) || null,
      sort: sort === SORTS[tab][0] ? null : sort,
      q: q || null,
      type: type || null,
      folder: folder || null,
      offset: offset || null,
    }),
};

export const savedItemFilter = ({
  tab,
  due,
  sort,
  q,
  type,
  folder,
  offset,
}: MyListView): SavedItemFilter => ({
  q,
  folder_id: folder,
  types: type ? [type] : undefined,
  state: tab,
  due,
  sort,
  limit: PAGE_SIZE,
  offset,
});
