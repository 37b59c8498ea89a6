import type { ItemType } from "@rurove/desktop-contract/paths";
import { apiPath, withQuery } from "../api-path";
import { type ApiClient, ApiClientError, type AskingClient, errorDetails } from "../create-client";
import type { ItemFieldTexts } from "../item-fields";

export const MEMO_MAX_LENGTH = 1000;

/** An item of approved minutes. */
export interface FollowUpItem extends ItemFieldTexts {
  id: string;
  /** The same in every version of the minutes */
  document_key?: string;
  session_id: string;
  minutes_version: number;
  type: ItemType;
  title: string;
  detail: string;
  meeting_title: string;
  source_section: string | null;
  meeting_at: string | null;
  recorded_at: string | null;
  folder_name: string | null;
}

export interface FoundItem extends FollowUpItem {
  no_source_flag: boolean;
  saved: boolean;
}

/** An entry of the member's own list. */
export interface SavedItem extends FollowUpItem {
  memo: string | null;
  due_on: string | null;
  done_at: string | null;
  has_newer_version: boolean;
}

export interface ItemPage<Item> {
  items: Item[];
  total: number;
  limit: number;
  offset: number;
}

export interface SavedItemPage extends ItemPage<SavedItem> {
  /** In the organisation's time zone. */
  today: string;
  counts: Record<"open" | "done" | "overdue" | "today" | "week" | "later" | "none", number>;
}

export interface ItemFilter {
  folder_id?: string;
  date_from?: string;
  date_to?: string;
  q?: string;
  types?: readonly ItemType[];
  limit?: number;
  offset?: number;
}

export interface SavedItemFilter {
  q?: string;
  folder_id?: string;
  types?: readonly ItemType[];
  state?: "open" | "done" | "";
  due?: "overdue" | "today" | "week" | "none" | "";
  sort?: "due" | "saved" | "meeting" | "done" | "";
  limit?: number;
  offset?: number;
}

export interface SaveItemsResult {
  saved: string[];
  refused: string[];
}

export interface SavedItemsSummary {
  overdue: number;
  due_today: number;
}

/** What would be lost with the entry. */
export interface SavedItemConflict {
  memo: string | null;
  due_on: string | null;
}

export const listItems = (client: AskingClient, filter: ItemFilter) =>
  client.get<ItemPage<FoundItem>>(
    withQuery(apiPath`items`, {
      folder_id: filter.folder_id || undefined,
      date_from: filter.date_from || undefined,
      date_to: filter.date_to || undefined,
      q: filter.q,
      types: filter.types,
      limit: filter.limit,
      offset: filter.offset,
    }),
  );

export const listSavedItems = (client: AskingClient, filter: SavedItemFilter) =>
  client.get<SavedItemPage>(
    withQuery(apiPath`items/saved`, {
      q: filter.q,
      folder_id: filter.folder_id || undefined,
      types: filter.types,
      state: filter.state || undefined,
      due: filter.due || undefined,
      sort: filter.sort || undefined,
      limit: filter.limit,
      offset: filter.offset,
    }),
  );

export const getSavedItemsSummary = (client: AskingClient) =>
  client.get<SavedItemsSummary>(apiPath`items/saved/summary`);

export const updateSavedItem = (
  client: ApiClient,
  id: string,
  change: { done: boolean } | { due_on: string | null } | { memo: string | null },
) => client.patch(apiPath`items/${id}/saved`, change);

export const saveItems = (client: ApiClient, itemIds: readonly string[]) =>
  client.put<SaveItemsResult>(apiPath`items/saved`, { item_ids: itemIds });

/** Not every service answers with the entry. */
export const getSavedItem = (client: AskingClient, id: string) =>
  client.get<{ saved: boolean; entry?: SavedItem }>(apiPath`items/${id}/saved`);

export const saveItem = (
  client: ApiClient,
  id: string,
  entry: { done?: boolean; due_on?: string | null; memo?: string | null } = {},
) => client.put<{ saved: true }>(apiPath`items/${id}/saved`, entry);

/** Without `confirm` the service keeps an entry that has a memo or a due date. */
export const removeSavedItem = (client: ApiClient, id: string, confirm = false) =>
  client.delete<{ saved: false }>(withQuery(apiPath`items/${id}/saved`, { confirm: confirm || undefined }));

export function savedItemConflict(error: unknown): SavedItemConflict | null {
  const details = errorDetails(error);
  if (!(error instanceof ApiClientError) || error.status !== 409) return null;
  if (details?.message_key !== "saved_item_has_follow_up") return null;
  const text = (value: unknown) => (typeof value === "string" ? value : null);
  return { memo: text(details.memo), due_on: text(details.due_on) };
}
