import type { ApiClient } from "@rurove/api-client/create-client";
import { newRequestId } from "../lib/request-id";
import { createKeptDraft, findKeptDrafts, type KeptDraft } from "./kept-draft";

interface Entry<Draft> {
  /** Null for a record that isn't stored yet */
  id: string | null;
  /** Its own row: one may still be on its way to the service while the next is typed into. */
  row: string;
  draft: Draft;
}

/** For records of which one at a time is typed into: whoever shows them learns which one was interrupted. */
export interface KeptEntry<Draft> {
  find(): Promise<Entry<Draft> | undefined>;
  of(id: string | null): KeptDraft<Draft>;
  forget(entry: Entry<Draft>): void;
}

export function createKeptEntry<Draft>(client: ApiClient, subject: string): KeptEntry<Draft> {
  const keptIn = (row: string) => createKeptDraft<Entry<Draft>>(client, null, `${subject}/${row}`);
  return {
    find: async () => (await findKeptDrafts<Entry<Draft>>(client, `${subject}/`))[0],
    of(id) {
      const row = id ?? newRequestId();
      const kept = keptIn(row);
      return {
        read: async () => (await kept.read())?.draft,
        write: (draft) => kept.write(draft && { id, row, draft }),
      };
    },
    forget: ({ row }) => keptIn(row).write(null),
  };
}
