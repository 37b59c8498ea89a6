import type { ApiClient } from "@rurove/api-client/create-client";
import type { Complete } from "../lib/complete";
import { loadAccountProfile } from "../service/account-profile";
import type { KeptText, KeptTextKey } from "./kept-database";
import type { KeptKind } from "./kept-kinds";
import { readRows } from "./read-kept";

/** Where something waits that a member types, and how this version reads it. */
export interface KeptPlace<Draft> {
  kind: KeptKind;
  /** Null: it belongs to none. */
  sessionId: string | null;
  /** Which one, where there are several of its kind */
  of?: string;
  /** Which record, where each of them has a text of its own there */
  row?: string;
  complete: Complete<Draft>;
}

export type KeptAt = Omit<KeptText, "draft" | "keptAt">;

/** For whoever is signed in: nobody else gets it back, and he himself only in this organisation. */
export async function placeOf(client: ApiClient, place: KeptPlace<unknown>): Promise<KeptAt> {
  const { user_id: userId, org_id } = await loadAccountProfile(client);
  const subject = [place.kind, place.of && ` ${place.of}`, place.row && `/${place.row}`]
    .filter(Boolean)
    .join("");
  return { sessionId: place.sessionId ?? "", userId, orgId: org_id ?? "", subject };
}

export const keyOf = ({ sessionId, userId, orgId, subject }: KeptAt): KeptTextKey => [
  sessionId,
  userId,
  orgId,
  subject,
];

/** What is kept there and, where records have rows of their own, below it; the newest first. */
export async function textsAt(place: KeptAt): Promise<KeptText[]> {
  const below = `${place.subject}/`;
  const keys = IDBKeyRange.bound(keyOf(place), keyOf({ ...place, subject: `${below}\uffff` }));
  const rows = (await readRows("texts", keys)) ?? [];
  return rows
    .filter(({ subject }) => subject === place.subject || subject.startsWith(below))
    .sort((one, other) => other.keptAt - one.keptAt);
}
