import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { MeetingList, MeetingListRow } from "@rurove/api-client/resources/sessions";

/** Recorders report every few seconds. */
const RECORDER_SILENT_AFTER_MS = 30_000;
/** States in which a recorder should be heard. */
const REPORTING = ["starting", "recording", "paused", "saving"];

const isSilent = (row: MeetingListRow, now: number): boolean =>
  row.source !== "meeting_bot" &&
  row.session_status === "recording" &&
  REPORTING.includes(row.recording_state ?? "") &&
  now - Date.parse(row.recorder_seen_at || row.created_at) >= RECORDER_SILENT_AFTER_MS;

/** The service only knows what it heard last: a recorder that has fallen silent since doesn't record any more. */
const withSilence = (row: MeetingListRow, now: number): MeetingListRow =>
  isSilent(row, now) ? { ...row, recording_state: "interrupted" } : row;

export const markInterrupted = (list: MeetingList, now: number): MeetingList => ({
  ...list,
  sessions: list.sessions.map((row) => withSilence(row, now)),
});

/** The row as it would be if the list were read now. */
export const withNews = (
  row: MeetingListRow,
  { state, session_status, recorder_seen_at }: RecordingRecoveryInfo,
  now: number,
): MeetingListRow =>
  withSilence(
    { ...row, session_status, recording_state: state === "unknown" ? null : state, recorder_seen_at },
    now,
  );
