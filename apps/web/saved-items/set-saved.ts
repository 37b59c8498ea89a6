import {
  getSavedItem,
  removeSavedItem,
  type SavedItemConflict,
  savedItemConflict,
  saveItem,
} from "@rurove/api-client/resources/items";
import pLimit from "p-limit";
import { ofSession } from "../lib/of-session";
import { carryOut } from "../saving/carry-out";
import { getApiClient } from "../service/registry";
import { savedChanged } from "./saved-changed";

/** Whoever goes down a long list must not use up the requests that the page may have under way. */
const inTurn = ofSession(() => pLimit(4));

/**
 * Puts an item on the member's list or takes it off. An entry with his own memo or due date stays until he has agreed:
 * then the answer is what would be lost.
 */
export async function setSaved(
  id: string,
  isSaved: boolean,
  { hasAgreed = false } = {},
): Promise<SavedItemConflict | null> {
  const client = getApiClient();
  const outcome = await inTurn()(() =>
    carryOut({
      send: (): Promise<{ saved: boolean }> =>
        isSaved ? saveItem(client, id) : removeSavedItem(client, id, hasAgreed),
      read: () => getSavedItem(client, id),
      isDone: ({ saved }) => saved === isSaved,
    }),
  );
  if (outcome.kind === "outdated") {
    const wouldBeLost = savedItemConflict(outcome.error);
    if (!wouldBeLost) throw outcome.error;
    return wouldBeLost;
  }
  savedChanged([id], isSaved);
  return null;
}
