import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import type { AppLocale } from "../../lib/locales";
import { botPath, resumeRecordingPath, reviewPath } from "../../lib/paths";

type Row = Pick<MeetingListRow, "id" | "source" | "session_status" | "recording_state" | "ended_at">;

/** Where a press on a meeting leads: to what is going on there, or else to its minutes. */
export function meetingHref(row: Row, locale: AppLocale): string {
  if (row.source === "meeting_bot") {
    const isOver = row.ended_at || row.session_status === "ready";
    return isOver ? reviewPath(locale, row.id) : botPath(locale, row.id);
  }
  const isOpen = row.session_status === "recording" && row.recording_state !== "stopped";
  return isOpen ? resumeRecordingPath(locale, row.id) : reviewPath(locale, row.id);
}
