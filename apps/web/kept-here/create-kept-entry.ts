import type { ApiClient } from "@rurove/api-client/create-client";
import { createKeptDraft, type KeptDraft } from "./kept-draft";

interface Entry<Draft> {
  /** Null for a record that isn't stored yet */
  id: string | null;
  draft: Draft;
}

/** For records of which one at a time is typed into: whoever shows them learns which one was interrupted. */
export interface KeptEntry<Draft> {
  find(): Promise<Entry<Draft> | undefined>;
  of(id: string | null): KeptDraft<Draft>;
}

export function createKeptEntry<Draft>(client: ApiClient, subject: string): KeptEntry<Draft> {
  const kept = createKeptDraft<Entry<Draft>>(client, null, subject);
  return {
    find: kept.read,
    of: (id) => ({
      async read() {
        const entry = await kept.read();
        return entry?.id === id ? entry.draft : undefined;
      },
      write: (draft) => kept.write(draft && { id, draft }),
    }),
  };
}
