import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";

export const RECORD_KINDS = ["Contacts", "Leads", "Deals"] as const;

/** A record's id begins with what it is. */
export const recordKindOf = ({ id }: Pick<DestinationTarget, "id">) =>
  RECORD_KINDS.find((kind) => id.startsWith(`${kind}:`)) ?? null;
