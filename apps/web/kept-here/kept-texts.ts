import type { ApiClient } from "@rurove/api-client/create-client";
import type { KeptText } from "./kept-database";
import { type KeptPlace, keyOf, textsIn } from "./kept-place";
import { typedIn } from "./typed-in";
import { askDatabase, writeKept } from "./write-kept";

const UNREAD = "unread ";

interface ReadText<Draft> extends Pick<KeptText, "subject"> {
  draft: Draft;
}

/** What waits in a place, the newest first. What this version can't read goes aside, where nothing is written over it. */
export async function readTexts<Draft>(
  client: ApiClient,
  place: KeptPlace<Draft>,
): Promise<ReadText<Draft>[]> {
  const texts: ReadText<Draft>[] = [];
  for (const text of await textsIn(client, place)) {
    try {
      texts.push({ subject: text.subject, draft: place.complete(text.draft) });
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

export async function findUnreadTexts(client: ApiClient, place: KeptPlace<unknown>): Promise<UnreadText[]> {
  await readTexts(client, place);
  return (await textsIn(client, place, UNREAD)).map((text) => ({
    subject: text.subject,
    words: typedIn(text.draft).join("\n"),
    forget: () => void writeKept((stores) => [stores.objectStore("texts").delete(keyOf(text))]),
  }));
}
