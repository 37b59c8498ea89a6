import type { ApiClient } from "@rurove/api-client/create-client";
import { loadAccountProfile } from "../service/account-profile";
import type { KeptText, KeptTextKey } from "./kept-database";
import { readKept, writeKept } from "./write-kept";

/** What a member has typed and not saved yet. */
export interface KeptDraft<Draft> {
  read(): Promise<Draft | undefined>;
  /** Null forgets it. */
  write(draft: Draft | null): void;
}

/**
 * Keeps a draft on this computer: it outlives a lost session, a crash, a power cut and a closed window. Nobody but its
 * member gets it back, and only in the organisation where it was typed. `subject` says which text of the meeting it is,
 * or of a form that belongs to none.
 */
export function createKeptDraft<Draft>(
  client: ApiClient,
  sessionId: string | null,
  subject: string,
): KeptDraft<Draft> {
  const place = () => placeOf(client, sessionId, subject);

  async function write(draft: Draft | null): Promise<void> {
    const text = await place();
    await writeKept((stores) => {
      const texts = stores.objectStore("texts");
      return [draft === null ? texts.delete(keyOf(text)) : texts.put({ ...text, draft, keptAt: Date.now() })];
    });
  }

  return {
    async read() {
      const text = await place().catch(() => null);
      const kept = text && (await readKept((database) => database.get("texts", keyOf(text))));
      return kept?.draft as Draft | undefined;
    },
    // Without storage a draft lives as long as its page.
    write: (draft) => void write(draft).catch(() => {}),
  };
}

/** All whose subject begins like this, the newest first. */
export async function findKeptDrafts<Draft>(client: ApiClient, subject: string): Promise<Draft[]> {
  const place = await placeOf(client, null, subject).catch(() => null);
  if (!place) return [];
  const last = { ...place, subject: `${subject}\uffff` };
  const range = IDBKeyRange.bound(keyOf(place), keyOf(last));
  const rows = (await readKept((database) => database.getAll("texts", range))) ?? [];
  return rows.sort((a, b) => b.keptAt - a.keptAt).map(({ draft }) => draft as Draft);
}

async function placeOf(client: ApiClient, sessionId: string | null, subject: string) {
  const { user_id: userId, org_id } = await loadAccountProfile(client);
  return { sessionId: sessionId ?? "", userId, orgId: org_id ?? "", subject };
}

const keyOf = (text: Omit<KeptText, "draft" | "keptAt">): KeptTextKey => [
  text.sessionId,
  text.userId,
  text.orgId,
  text.subject,
];
