import { MINUTE, now } from "../../store/clock";
import type { Meeting, MeetingStatus } from "../../store/records/meetings";
import type { Store } from "../../store/store";
import { draftVersion } from "../minutes/draft-version";
import { generationOf } from "../minutes/review-record";
import { latestVersion } from "../minutes-versions";
import { sayScript } from "../recording/example-speech";

export interface MeetingMove {
  session_status?: MeetingStatus;
  minutes_status?: "draft" | "approved";
}

/** Brings a meeting to a later state together with what belongs to it there: a transcript, then minutes. */
export function moveMeeting(
  store: Store,
  meeting: Meeting,
  { session_status, minutes_status }: MeetingMove,
): void {
  const { transcript } = meeting;
  const status = session_status ?? (minutes_status ? "ready" : meeting.status);
  // Drafting ends with a draft.
  const minutesStatus =
    minutes_status ?? (meeting.status === "generating" && status === "ready" ? "draft" : undefined);
  if (meeting.status === "transcribing" && status !== "failed" && transcript.segments.length === 0) {
    transcript.segments = sayScript(meeting.stt_language, 10 * MINUTE);
  }
  if (status !== "recording") meeting.ended_at ??= now();
  meeting.status = status;
  const isDrafted = status === "generating";
  Object.assign(
    generationOf(store, meeting.id),
    isDrafted ? { state: "running", started_at: now() } : { state: "idle" },
  );

  if (minutesStatus) {
    const settings = {
      preset: null,
      personal_template_id: null,
      minutes_language: null,
      detail: "standard" as const,
    };
    const minutes = latestVersion(store, meeting.id) ?? draftVersion(store, meeting, settings);
    const isApproved = minutesStatus === "approved";
    Object.assign(minutes, {
      status: minutesStatus,
      approved_at: isApproved ? now() : null,
      approved_by: isApproved ? meeting.created_by : null,
    });
  }
}
