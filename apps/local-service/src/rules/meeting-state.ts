import type { Meeting, MeetingStatus } from "../store/records/meetings";
import type { Minutes } from "../store/records/minutes";
import type { Store } from "../store/store";

/** The list has no word of its own for a meeting that waits for its minutes: it is a recording that has stopped. */
export const listStatus = ({ status, recorder }: Meeting) => ({
  session_status: status === "stopped" ? "recording" : status,
  recording_state: status === "recording" ? recorder.state : status === "transcribing" ? null : "stopped",
});

const AT_REST = new Set<MeetingStatus>(["stopped", "ready", "failed"]);

export const isAtRest = ({ status }: Meeting): boolean => AT_REST.has(status);

export const minutesOf = (store: Store, { id }: Pick<Meeting, "id">): Minutes[] =>
  store.minutes.where((minutes) => minutes.session_id === id).sort((a, b) => b.version - a.version);

/** Of every meeting that has such minutes, in one pass: lists show thousands of meetings. */
export function latestMinutes(store: Store, status?: Minutes["status"]): Map<string, Minutes> {
  const latest = new Map<string, Minutes>();
  for (const minutes of store.minutes.all()) {
    if (status && minutes.status !== status) continue;
    const known = latest.get(minutes.session_id);
    if (!known || known.version < minutes.version) latest.set(minutes.session_id, minutes);
  }
  return latest;
}
