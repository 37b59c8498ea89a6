import type { MeetingList, MeetingListRow } from "@rurove/api-client/resources/sessions";

/** Recorders report every few seconds. */
const RECORDER_SILENT_AFTER_MS = 30_000;

/** States in which a recorder should be heard. */
const REPORTING = ["starting", "recording", "paused", "saving"];

const shouldReport = (row: MeetingListRow): boolean =>
  row.source !== "meeting_bot" &&
  row.session_status === "recording" &&
  REPORTING.includes(row.recording_state ?? "");

const interrupted = (row: MeetingListRow): MeetingListRow => ({ ...row, recording_state: "interrupted" });

/** Marks the recordings whose recorder has fallen silent: the service only knows what it heard last. */
export function markInterrupted(list: MeetingList, now: number): MeetingList {
  const isSilent = (row: MeetingListRow) =>
    shouldReport(row) &&
    (!row.recorder_seen_at || now - Date.parse(row.recorder_seen_at) >= RECORDER_SILENT_AFTER_MS);
  if (!list.sessions.some(isSilent)) return list;
  return { ...list, sessions: list.sessions.map((row) => (isSilent(row) ? interrupted(row) : row)) };
}

/** A newer answer in which nothing new was heard from the recorder leaves the mark. */
export const keepInterrupted = (shown: MeetingListRow | undefined, row: MeetingListRow): MeetingListRow =>
  shown?.recording_state === "interrupted" &&
  shown.recorder_seen_at === row.recorder_seen_at &&
  shouldReport(row)
    ? interrupted(row)
    : row;
