import type { AskingClient } from "@rurove/api-client/create-client";
import { isOver } from "../lib/of-session";
import { addressOf, type KeptPlace, keyOf } from "./kept-place";
import { keepAside, readTexts } from "./kept-texts";
import { writeKept } from "./write-kept";

/** What a member has typed and not saved yet. */
export interface KeptDraft<Draft> {
  read(): Promise<Draft | undefined>;
  /** Null forgets it. */
  write(draft: Draft | null): void;
}

/** Keeps a draft on this computer: it outlives a lost session, a crash, a power cut, a closed window and an update. */
export function createKeptDraft<Draft>(client: AskingClient, place: KeptPlace<Draft>): KeptDraft<Draft> {
  let isRead = false;
  /** Typed while the first look for what an earlier page has left isn't over: nothing is written over that. */
  let early: { draft: Draft | null } | null = null;

  async function put(draft: Draft | null): Promise<void> {
    const address = addressOf(client, place);
    await writeKept((stores) => {
      const texts = stores.objectStore("texts");
      return [
        draft === null ? texts.delete(keyOf(address)) : texts.put({ ...address, draft, keptAt: Date.now() }),
      ];
    });
  }
  function write(draft: Draft | null): void {
    // A save may fail long after its session: by then its member has signed in again and typed on.
    if (isOver(client)) return;
    if (early) early.draft = draft;
    // Without storage a draft lives as long as its page.
    else void put(draft).catch(() => {});
  }
  const look = async () => (await readTexts(client, place))[0];
  return {
    async read() {
      if (isRead) return look();
      isRead = true;
      early = { draft: null };
      const left = await look();
      const { draft } = early;
      early = null;
      if (draft === null || isOver(client)) return left;
      // The field goes on with what is on the screen.
      if (left !== undefined) keepAside(client, place, left);
      write(draft);
      return left;
    },
    write,
  };
}
