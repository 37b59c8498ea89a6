import type { ApiClient } from "@rurove/api-client/create-client";
import { newRequestId } from "../lib/request-id";
import { createKeptDraft, findKeptDrafts, type KeptDraft } from "./kept-draft";

interface Row<Draft> {
  /** Null for a record that isn't stored yet */
  id: string | null;
  row: string;
  draft: Draft;
}

interface Entry<Draft> extends Pick<Row<Draft>, "id" | "draft"> {
  /** For whoever goes on with it */
  kept: KeptDraft<Draft>;
}

/**
 * For records of which one at a time is typed into: whoever shows them learns which one was interrupted. Each has a row
 * of its own, since one may still be on its way to the service while the next is typed into.
 */
export interface KeptEntry<Draft> {
  find(): Promise<Entry<Draft> | undefined>;
  of(id: string | null): KeptDraft<Draft>;
}

export function createKeptEntry<Draft>(client: ApiClient, subject: string): KeptEntry<Draft> {
  const keptIn = (row: string, id: string | null): KeptDraft<Draft> => {
    const kept = createKeptDraft<Row<Draft>>(client, null, `${subject}/${row}`);
    return {
      read: async () => (await kept.read())?.draft,
      write: (draft) => kept.write(draft && { id, row, draft }),
    };
  };
  return {
    async find() {
      const [newest] = await findKeptDrafts<Row<Draft>>(client, `${subject}/`);
      return newest && { ...newest, kept: keptIn(newest.row, newest.id) };
    },
    of: (id) => keptIn(id ?? newRequestId(), id),
  };
}
