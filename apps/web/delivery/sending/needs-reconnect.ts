import type { AskingClient } from "@rurove/api-client/create-client";
import { listConnectors } from "@rurove/api-client/resources/connectors";
import { refusalOf } from "../../service/refusal";

/** The service says so with one word, whatever the status. */
export const asksToReconnect = (error: unknown): boolean =>
  refusalOf(error).details.kind === "reconnect_required";

/** Whether a request failed because the member has to connect the account again. */
export async function needsReconnect(
  client: AskingClient,
  bindingId: string,
  error: unknown,
): Promise<boolean> {
  if (asksToReconnect(error)) return true;
  if (refusalOf(error).kind !== "notFound") return false;
  // Either the meeting or the account has gone, and the answer doesn't say which.
  const connectors = await listConnectors(client).catch(() => null);
  return connectors !== null && !connectors.bindings.some(({ id }) => id === bindingId);
}
