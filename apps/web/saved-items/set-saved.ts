import {
  getSavedItem,
  removeSavedItem,
  type SavedItemConflict,
  savedItemConflict,
  saveItem,
} from "@rurove/api-client/resources/items";
import pLimit from "p-limit";
import { ofSession } from "../lib/of-session";
import { changeOf } from "../saving/change-texts";
import { sendChange } from "../saving/send-change";
import { savedChanged } from "./saved-changed";

/** Whoever goes down a long list must not use up the requests that the page may have under way. */
const inTurn = ofSession(() => pLimit(4));

interface SavedWish {
  id: string;
  title: string;
  isSaved: boolean;
  hasAgreed?: boolean;
}

/**
 * Puts an item on the member's list or takes it off. An entry with his own memo or due date stays until he has agreed:
 * then the answer is what would be lost.
 */
export async function setSaved(
  { id, title, isSaved, hasAgreed = false }: SavedWish,
  isWaitedFor: () => boolean,
): Promise<SavedItemConflict | null> {
  try {
    await sendChange(
      {
        of: `saved item ${id}`,
        texts: changeOf(title),
        send: (client) =>
          inTurn()(
            (): Promise<{ saved: boolean }> =>
              isSaved ? saveItem(client, id) : removeSavedItem(client, id, hasAgreed),
          ),
        async ifLost(client) {
          const stored = await getSavedItem(client, id);
          return stored.saved === isSaved ? stored : null;
        },
        onDone: () => savedChanged([id], isSaved),
      },
      isWaitedFor,
    );
    return null;
  } catch (error) {
    const wouldBeLost = savedItemConflict(error);
    if (!wouldBeLost) throw error;
    return wouldBeLost;
  }
}
