import pLimit from "p-limit";
import { changeErrorCode } from "../service/refusal";
import { getApiClient } from "../service/registry";
import { type MeetingChange, requestChange } from "./meeting-change";

const MOST_AT_ONCE = 4;

export interface BulkActionResult {
  succeeded: MeetingChange[];
  failedIds: string[];
  /** Of the first failure */
  errorCode: string | null;
}

/** Changes many meetings. Each is tried, whatever happens to the others. */
export async function runBulkMeetingAction(changes: readonly MeetingChange[]): Promise<BulkActionResult> {
  const client = getApiClient();
  const results = await pLimit(MOST_AT_ONCE).map(changes, (change) =>
    requestChange(client, change).then(
      () => ({ change, errorCode: null }),
      (error: unknown) => ({ change, errorCode: changeErrorCode(error) }),
    ),
  );
  const failures = results.filter(({ errorCode }) => errorCode !== null);
  return {
    succeeded: results.filter(({ errorCode }) => errorCode === null).map(({ change }) => change),
    failedIds: failures.map(({ change }) => change.id),
    errorCode: failures[0]?.errorCode ?? null,
  };
}
