import { byItemField, ITEM_FIELDS } from "@rurove/api-client/item-fields";
import type { MinutesItem } from "../store/records/minutes";

export type { MinutesItem };

/** What minutes write below the title of an item, in their order. */
export const WRITTEN_FIELDS = ["detail", ...ITEM_FIELDS] as const;
export type WrittenField = (typeof WRITTEN_FIELDS)[number];

/** What lists show of an item. */
export const itemSummary = (item: MinutesItem) => {
  const { id, type, title, detail } = item;
  return { id, type, title, detail, ...byItemField((field) => item[field]) };
};
