import type { ApiClient } from "@rurove/api-client/create-client";
import { listConnectors } from "@rurove/api-client/resources/connectors";
import { refusalOf } from "../../service/refusal";

/** Whether a request failed because the member has to connect the account again. */
export async function needsReconnect(client: ApiClient, bindingId: string, error: unknown): Promise<boolean> {
  const { kind, details } = refusalOf(error);
  if (kind === "conflict") return details.kind === "reconnect_required";
  if (kind !== "notFound") return false;
  // Either the meeting or the account has gone, and the answer doesn't say which.
  const connectors = await listConnectors(client).catch(() => null);
  return connectors !== null && !connectors.bindings.some(({ id }) => id === bindingId);
}
