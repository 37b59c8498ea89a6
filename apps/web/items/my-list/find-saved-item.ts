import { ApiClientError, type AskingClient } from "@rurove/api-client/create-client";
import { getSavedItem, listSavedItems, type SavedItem } from "@rurove/api-client/resources/items";
import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";

const MOST_AT_ONCE = 100;

/** An entry as it is now. Where the service only says that it is there, its title finds it. */
export async function findSavedItem(client: AskingClient, row: SavedItem): Promise<SavedItem> {
  const { saved, entry: own } = await getSavedItem(client, row.id);
  if (own) return own;
  if (!saved) throw gone();
  const q = row.title.slice(0, SEARCH_MAX_LENGTH).trim();
  for (const state of row.done_at ? (["done", "open"] as const) : (["open", "done"] as const)) {
    for (let offset = 0, total = 1; offset < total; offset += MOST_AT_ONCE) {
      const page = await listSavedItems(client, { q, state, limit: MOST_AT_ONCE, offset });
      const entry = page.items.find(({ id }) => id === row.id);
      if (entry) return entry;
      total = page.total;
    }
  }
  throw gone();
}

const gone = () => new ApiClientError(404, "not_found", "The entry is no longer on the list");
