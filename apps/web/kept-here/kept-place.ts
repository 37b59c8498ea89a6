import type { ApiClient } from "@rurove/api-client/create-client";
import type { Complete } from "../lib/complete";
import { ofSession } from "../lib/of-session";
import { loadAccountProfile } from "../service/account-profile";
import type { KeptOwner, KeptText, KeptTextKey } from "./kept-database";

/** All that members type and that waits here. Later versions look for it under these names. */
export type KeptKind =
  | "minutes"
  | "transcript"
  | "background"
  | "folder background"
  | "new folder"
  | "feedback"
  | "feedback pictures"
  | "new term"
  | "term"
  | "waiting terms"
  | "template"
  | "assistant suggestion"
  | "memo"
  | "due"
  | "running-recording";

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

export type TextAddress = Omit<KeptText, "draft" | "keptAt">;

const signedIn = ofSession(() => ({ owner: null as KeptOwner | null }));

/** Asked for once: profiles are read anew at any time, and typed words don't wait for the service. */
async function ownerOf(client: ApiClient): Promise<KeptOwner> {
  const known = signedIn(client);
  if (known.owner) return known.owner;
  const { user_id: userId, org_id } = await loadAccountProfile(client);
  known.owner = { userId, orgId: org_id ?? "" };
  return known.owner;
}

/** For whoever is signed in: nobody else gets it back, and he himself only in this organisation. */
export async function addressOf(client: ApiClient, place: KeptPlace<unknown>): Promise<TextAddress> {
  const subject = [place.kind, place.of && ` ${place.of}`, place.row && `/${place.row}`]
    .filter(Boolean)
    .join("");
  return { ...(await ownerOf(client)), sessionId: place.sessionId ?? "", subject };
}

export const keyOf = ({ sessionId, userId, orgId, subject }: TextAddress): KeptTextKey => [
  sessionId,
  userId,
  orgId,
  subject,
];
