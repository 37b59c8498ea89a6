import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { MeetingList, MeetingListRow } from "@rurove/api-client/resources/sessions";

/** Recorders report every few seconds. */
const RECORDER_SILENT_AFTER_MS = 30_000;
/** States in which a recorder should be heard. */
const REPORTING = ["starting", "recording", "paused", "saving"];

/** The meeting whose recording went with the application before this one; null if there is none. */
export type LostRecording = string | null;

function isSilent(row: MeetingListRow, lost: LostRecording): boolean {
  const isReporting =
    row.source !== "meeting_bot" &&
    row.session_status === "recording" &&
    REPORTING.includes(row.recording_state ?? "");
  if (!isReporting) return false;
  const seenAt = Date.parse(row.recorder_seen_at || row.created_at);
  // Heard since this page began, it goes on somewhere else.
  return (
    Date.now() - seenAt >= RECORDER_SILENT_AFTER_MS || (row.id === lost && seenAt < performance.timeOrigin)
  );
}

/** The service only knows what it heard last: a recorder that has fallen silent since doesn't record any more. */
const withSilence = (row: MeetingListRow, lost: LostRecording): MeetingListRow =>
  isSilent(row, lost) ? { ...row, recording_state: "interrupted" } : row;

export const markInterrupted = (list: MeetingList, lost: LostRecording): MeetingList => ({
  ...list,
  sessions: list.sessions.map((row) => withSilence(row, lost)),
});

/** The row as it would be if the list were read now. */
export const withNews = (
  row: MeetingListRow,
  { state, session_status, recorder_seen_at }: RecordingRecoveryInfo,
  lost: LostRecording,
): MeetingListRow =>
  withSilence(
    { ...row, session_status, recording_state: state === "unknown" ? null : state, recorder_seen_at },
    lost,
  );
