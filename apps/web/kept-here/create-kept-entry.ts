import type { AskingClient } from "@rurove/api-client/create-client";
import { type Complete, orNull, recordOf, text } from "../lib/complete";
import { newRequestId } from "../lib/request-id";
import { createKeptDraft, type KeptDraft } from "./kept-draft";
import type { KeptPlace } from "./kept-place";
import { readTexts } from "./kept-texts";

/** What is kept of one of them */
export interface KeptRecord<Draft> {
  /** Null for a record that isn't stored yet */
  id: string | null;
  row: string;
  draft: Draft;
}

export const completeRecord = <Draft>(draft: Complete<Draft>): Complete<KeptRecord<Draft>> =>
  recordOf<KeptRecord<Draft>>({ id: orNull(text), row: text, draft });

interface Entry<Draft> extends Pick<KeptRecord<Draft>, "id" | "draft"> {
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

export function createKeptEntry<Draft>(
  client: AskingClient,
  place: KeptPlace<KeptRecord<Draft>>,
): KeptEntry<Draft> {
  const keptIn = (row: string, id: string | null): KeptDraft<Draft> => {
    const kept = createKeptDraft(client, { ...place, row });
    return {
      read: async () => (await kept.read())?.draft,
      write: (draft) => kept.write(draft && { id, row, draft }),
    };
  };
  return {
    async find() {
      const [newest] = await readTexts(client, place);
      return newest && { ...newest, kept: keptIn(newest.row, newest.id) };
    },
    of: (id) => keptIn(id ?? newRequestId(), id),
  };
}
