import { type ApiClient, apiBaseUrl } from "@rurove/api-client/create-client";
import { deleteSession, moveSession } from "@rurove/api-client/resources/sessions";
import { getApiClient } from "../../api/registry";
import { actionErrorCode } from "./action-error-code";
import { mapWithConcurrency } from "./map-with-concurrency";

export const BULK_ACTION_CONCURRENCY = 4;

export type BulkAction = "delete" | "move";

export interface BulkActionResult {
  succeededIds: string[];
  failedIds: string[];
  /** Of the first failure */
  errorCode: string | null;
}

/** Deletes or moves many meetings. Each is tried, whatever happens to the others. */
export async function runBulkMeetingAction(
  action: BulkAction,
  ids: readonly string[],
  folderId: string,
): Promise<BulkActionResult> {
  const client = getApiClient({ baseUrl: apiBaseUrl() });
  const results = await mapWithConcurrency(ids, BULK_ACTION_CONCURRENCY, (id) =>
    act(client, action, id, folderId).then(
      () => ({ id, errorCode: null }),
      (error: unknown) => ({ id, errorCode: actionErrorCode(error) }),
    ),
  );
  const failures = results.filter(({ errorCode }) => errorCode !== null);
  return {
    succeededIds: results.filter(({ errorCode }) => errorCode === null).map(({ id }) => id),
    failedIds: failures.map(({ id }) => id),
    errorCode: failures[0]?.errorCode ?? null,
  };
}

const act = (client: ApiClient, action: BulkAction, id: string, folderId: string): Promise<unknown> =>
  action === "delete" ? deleteSession(client, id) : moveSession(client, id, folderId);
