import type { BlockedOperation, ExternalActionItem } from "@rurove/api-client/resources/external-actions";

export type OperationError = BlockedOperation["error"];

export type ItemSendState =
  | "ready"
  /** The service doesn't take it as it is. */
  | "refused"
  /** Nothing came of the last attempt. */
  | "failed"
  | "in_flight"
  | "created"
  /** Nobody knows whether the issue exists, so it is never created again from here. */
  | "uncertain"
  | "no_source"
  /** Waits for its account. */
  | "held";

const PICKABLE: readonly ItemSendState[] = ["ready", "refused", "failed"];

export const isPickable = (state: ItemSendState): boolean => PICKABLE.includes(state);

/** The first that is true; what is known of the issue itself comes before everything else. */
export function itemSendState(
  { result, no_source }: Pick<ExternalActionItem, "result" | "no_source">,
  error: OperationError | null,
): ItemSendState {
  if (result?.state === "unknown" || error?.kind === "uncertain") return "uncertain";
  if (result?.state === "sent") return "created";
  if (result?.state === "pending" || result?.state === "sending") return "in_flight";
  if (no_source) return "no_source";
  if (error?.kind === "reconnect_required") return "held";
  if (error) return "refused";
  return result?.state === "failed" ? "failed" : "ready";
}
