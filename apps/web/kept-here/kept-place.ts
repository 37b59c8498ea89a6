import type { AskingClient } from "@rurove/api-client/create-client";
import type { Complete } from "../lib/complete";
import { memberOf } from "../service/registry";
import type { KeptText, KeptTextKey } from "./kept-database";

/** All that members type and that waits here. Later versions look for it under these names. */
export type KeptKind =
  | "minutes"
  | "transcript"
  | "marks"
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
  | "done"
  | "running-recording"
  | "cancelled start"
  | "left stop";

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

/** For whoever is signed in: nobody else gets it back, and he himself only in this organisation. */
export function addressOf(client: AskingClient, place: KeptPlace<unknown>): TextAddress {
  const { userId, orgId } = memberOf(client);
  const subject = [place.kind, place.of && ` ${place.of}`, place.row && `/${place.row}`]
    .filter(Boolean)
    .join("");
  return { sessionId: place.sessionId ?? "", userId, orgId, subject };
}

export const keyOf = ({ sessionId, userId, orgId, subject }: TextAddress): KeptTextKey => [
  sessionId,
  userId,
  orgId,
  subject,
];
