import pLimit from "p-limit";
import { sendChange } from "../saving/send-change";
import { changeErrorCode } from "../service/refusal";
import { changeOfMeeting, type MeetingChange } from "./meeting-change";

const MOST_AT_ONCE = 4;

export interface BulkActionResult {
  succeeded: MeetingChange[];
  failedIds: string[];
  /** Of the first failure */
  errorCode: string | null;
}

/** Changes many meetings. Each is tried, whatever happens to the others. */
export async function runBulkMeetingAction(
  changes: readonly MeetingChange[],
  titleOf: (id: string) => string,
  isWaitedFor: () => boolean,
): Promise<BulkActionResult> {
  const results = await pLimit(MOST_AT_ONCE).map(changes, (change) =>
    sendChange(changeOfMeeting(change, titleOf(change.id)), isWaitedFor).then(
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
