import type { ApiClient } from "@rurove/api-client/create-client";
import { isOver } from "../lib/of-session";
import { addressOf, type KeptPlace, keyOf } from "./kept-place";
import { readTexts } from "./kept-texts";
import { writeKept } from "./write-kept";

/** What a member has typed and not saved yet. */
export interface KeptDraft<Draft> {
  read(): Promise<Draft | undefined>;
  /** Null forgets it. */
  write(draft: Draft | null): void;
}

/** Keeps a draft on this computer: it outlives a lost session, a crash, a power cut, a closed window and an update. */
export function createKeptDraft<Draft>(client: ApiClient, place: KeptPlace<Draft>): KeptDraft<Draft> {
  async function write(draft: Draft | null): Promise<void> {
    const address = addressOf(client, place);
    await writeKept((stores) => {
      const texts = stores.objectStore("texts");
      return [
        draft === null ? texts.delete(keyOf(address)) : texts.put({ ...address, draft, keptAt: Date.now() }),
      ];
    });
  }
  return {
    read: async () => (await readTexts(client, place))[0],
    // Without storage a draft lives as long as its page.
    write(draft) {
      // A save may fail long after its session: by then its member has signed in again and typed on.
      if (!isOver(client)) void write(draft).catch(() => {});
    },
  };
}
