import type { ApiClient } from "@rurove/api-client/create-client";
import type { Complete } from "../lib/complete";
import type { KeptText } from "./kept-database";
import { type KeptAt, type KeptPlace, keyOf, placeOf, textsAt } from "./kept-place";
import { typedIn } from "./typed-in";
import { askDatabase, writeKept } from "./write-kept";

const UNREAD = "unread ";

interface ReadText<Draft> extends Pick<KeptText, "subject"> {
  draft: Draft;
}

/** Where nothing can be read, nothing waits. */
async function lookIn<Found>(
  client: ApiClient,
  place: KeptPlace<unknown>,
  look: (at: KeptAt) => Promise<Found[]>,
): Promise<Found[]> {
  try {
    return await look(await placeOf(client, place));
  } catch {
    return [];
  }
}

/** What waits in a place, the newest first. What this version can't read goes aside, where nothing is written over it. */
export const readTexts = <Draft>(client: ApiClient, place: KeptPlace<Draft>): Promise<ReadText<Draft>[]> =>
  lookIn(client, place, (at) => readAt(at, place.complete));

async function readAt<Draft>(at: KeptAt, complete: Complete<Draft>): Promise<ReadText<Draft>[]> {
  const texts: ReadText<Draft>[] = [];
  for (const text of await textsAt(at)) {
    try {
      texts.push({ subject: text.subject, draft: complete(text.draft) });
    } catch {
      await setAside(text);
    }
  }
  return texts;
}

const setAside = (text: KeptText) =>
  askDatabase(async (database) => {
    const { store } = database.transaction("texts", "readwrite");
    // Somebody may have typed there meanwhile.
    if ((await store.get(keyOf(text)))?.keptAt !== text.keptAt) return;
    const subject = `${UNREAD}${text.subject}/${text.keptAt}`;
    await Promise.all([store.put({ ...text, subject }), store.delete(keyOf(text))]);
  });

/** Whether anything waits there, in whatever form. */
export const holdsTexts = async (client: ApiClient, place: KeptPlace<unknown>): Promise<boolean> =>
  (await readTexts(client, place)).length + (await findUnreadTexts(client, place)).length > 0;

/** Words that this version has no fields for */
export interface UnreadText {
  subject: string;
  words: string;
  forget(): void;
}

/** `stood` tells what is there now, for a text that doesn't say what it began with. */
export const findUnreadTexts = (
  client: ApiClient,
  place: KeptPlace<unknown>,
  stood?: () => unknown,
): Promise<UnreadText[]> =>
  lookIn(client, place, async (at) => {
    await readAt(at, place.complete);
    const texts = await textsAt({ ...at, subject: UNREAD + at.subject });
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
