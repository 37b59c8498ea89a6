import type { MeetingList, MeetingListRow } from "@rurove/api-client/resources/sessions";

/** A finished meeting of the member, for tests that change what they are about. */
export const exampleMeeting = (id: string, facts: Partial<MeetingListRow> = {}): MeetingListRow => ({
  id,
  title: `Meeting ${id}`,
  source: "live",
  session_status: "ready",
  minutes_status: "approved",
  recording_state: null,
  recorder_seen_at: null,
  started_at: null,
  created_at: "2026-09-14T01:00:00Z",
  ended_at: "2026-09-14T02:00:00Z",
  duration_seconds: 3600,
  bot_live: false,
  project_id: "sales",
  project_name: "Sales",
  project_color: null,
  created_by: "me",
  created_by_name: "Me",
  created_by_left: false,
  is_favorite: false,
  has_failed_push: false,
  can_manage: true,
  ...facts,
});

/** Somebody is recording, so the list is kept fresh. */
export const exampleRecording = (id: string, facts: Partial<MeetingListRow> = {}): MeetingListRow =>
  exampleMeeting(id, {
    session_status: "recording",
    minutes_status: null,
    recording_state: "recording",
    ended_at: null,
    ...facts,
  });

export const exampleList = (...sessions: MeetingListRow[]): MeetingList => ({
  filters: { projects: [], creators: [] },
  pending: { draft_minutes: 0, failed_pushes: 0, failed_sessions: 0, total: 0 },
  sessions,
});
