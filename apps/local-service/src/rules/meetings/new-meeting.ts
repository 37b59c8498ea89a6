import { now } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Meeting, Recorder } from "../../store/records/meetings";

/** Nobody records, or nobody who told so. */
export const newRecorder = (recorder: Partial<Recorder> = {}): Recorder => ({
  state: null,
  opened_by: null,
  holder: null,
  epoch: 0,
  seen_at: null,
  incomplete: false,
  knows_grace: false,
  ...recorder,
});

type Given = "org_id" | "project_id" | "title" | "created_by" | "source";

/** A meeting that has just begun; imports, bots and example data tell what is different with them. */
export function newMeeting(meeting: Pick<Meeting, Given> & Partial<Meeting>): Meeting {
  const created_at = meeting.created_at ?? now();
  return {
    id: newId(),
    title_auto: false,
    status: "recording",
    failure_reason: null,
    created_at,
    started_at: created_at,
    ended_at: null,
    duration_seconds: null,
    stop_reason: null,
    context: null,
    linked_session_id: null,
    stt_language: null,
    translation_denied: false,
    recorder: newRecorder(),
    transcript: { segments: [], speakers: [], speaker_overrides: {}, edits: [] },
    favourite_of: [],
    marks: {},
    deleted: null,
    ...meeting,
  };
}
