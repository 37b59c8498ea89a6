import type { AskingClient } from "@rurove/api-client/create-client";
import type { Complete } from "../lib/complete";
import type { KeptText } from "./kept-database";
import { addressOf, type KeptPlace, keyOf, type TextAddress } from "./kept-place";
import { readRows } from "./read-kept";
import { typedIn } from "./typed-in";
import { askDatabase, writeKept } from "./write-kept";

/** Before the subject of what no field can take */
const UNREAD = "unread ";

/** What waits in a place, the newest first. What this version can't read goes aside, where nothing is written over it. */
export const readTexts = <Draft>(client: AskingClient, place: KeptPlace<Draft>): Promise<Draft[]> =>
  lookIn(client, place, (address) => readAt(address, place.complete));

/** Where nothing can be read, or nobody knows who asks, nothing waits. */
async function lookIn<Found>(
  client: AskingClient,
  place: KeptPlace<unknown>,
  look: (address: TextAddress) => Promise<Found[]>,
): Promise<Found[]> {
  try {
    return await look(addressOf(client, place));
  } catch {
    return [];
  }
}

async function readAt<Draft>(address: TextAddress, complete: Complete<Draft>): Promise<Draft[]> {
  const drafts: Draft[] = [];
  for (const text of await textsAt(address)) {
    const left: unknown[] = [];
    try {
      const draft = complete(text.draft, left);
      if (left.length > 0) await setAside(text, left, draft);
      drafts.push(draft);
    } catch {
      await setAside(text, text.draft);
    }
  }
  return drafts;
}

/** What is kept there and, where records have rows of their own, below it; the newest first. */
async function textsAt(address: TextAddress): Promise<KeptText[]> {
  const below = `${address.subject}/`;
  const keys = IDBKeyRange.bound(keyOf(address), keyOf({ ...address, subject: `${below}\uffff` }));
  const rows = (await readRows("texts", keys)) ?? [];
  return rows
    .filter(({ subject }) => subject === address.subject || subject.startsWith(below))
    .sort((one, other) => other.keptAt - one.keptAt);
}

/** `rest` stays where it was. */
const setAside = (text: KeptText, unread: unknown, rest?: unknown) =>
  askDatabase(async (database) => {
    const { store } = database.transaction("texts", "readwrite");
    const aside = store.put({ ...text, subject: `${UNREAD}${text.subject}/${text.keptAt}`, draft: unread });
    // Somebody may have typed there meanwhile, over the words that go aside: both stay.
    const now = await store.get(keyOf(text));
    if (now && (now.keptAt ?? text.keptAt) === text.keptAt)
      await (rest === undefined
        ? store.delete(keyOf(text))
        : store.put({ ...text, draft: rest, keptAt: Date.now() }));
    await aside;
  });

/** For words that have lost their place to others before anybody saw them. */
export function keepAside<Draft>(client: AskingClient, place: KeptPlace<Draft>, draft: Draft): void {
  const address = addressOf(client, place);
  const keptAt = Date.now();
  const subject = `${UNREAD}${address.subject}/${keptAt}`;
  void writeKept((stores) => [stores.objectStore("texts").put({ ...address, subject, keptAt, draft })]);
}

/** Whether anything waits there, in whatever form. */
export const holdsTexts = async (client: AskingClient, place: KeptPlace<unknown>): Promise<boolean> =>
  (await readTexts(client, place)).length > 0 || (await findUnreadTexts(client, place)).length > 0;

/** Words that this version has no fields for */
export interface UnreadText {
  subject: string;
  words: string;
  forget(): void;
}

/** `stood` tells what is there now, for a text that doesn't say what it began with. */
export const findUnreadTexts = (
  client: AskingClient,
  place: KeptPlace<unknown>,
  stood?: () => unknown,
): Promise<UnreadText[]> =>
  lookIn(client, place, async (address) => {
    await readAt(address, place.complete);
    const texts = await textsAt({ ...address, subject: UNREAD + address.subject });
    if (texts.length === 0) return [];
    const before = stood?.();
    return texts
      .map((text) => ({
        subject: text.subject,
        words: typedIn(text.draft, before).join("\n"),
        forget: () => void writeKept((stores) => [stores.objectStore("texts").delete(keyOf(text))]),
      }))
      .filter(({ words }) => words !== "");
  });
