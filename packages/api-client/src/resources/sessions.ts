import type { StopReason } from "@rurove/desktop-contract/recording";
import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";
import type { FolderColor } from "./projects";

const FILE_IMPORT_TIMEOUT_MS = 15 * 60 * 1000;
/** The service may wait for the last words. */
const ENDING_TIMEOUT_MS = 240_000;
export const IMPORTED_FILE_MAX_BYTES = 100 * 1024 * 1024;
export const MEETING_TITLE_MAX_LENGTH = 500;
export const MEETING_CONTEXT_MAX_LENGTH = 1000;

export type MeetingSource = "live" | "meeting_bot" | "upload_audio" | "import_transcript";
export type SessionStatus = "recording" | "transcribing" | "generating" | "ready" | "failed";
/** Where its recorder stands. */
export type RecordingState = "starting" | "recording" | "paused" | "interrupted" | "saving" | "stopped";
export type MinutesStatus = "draft" | "approved";

/** The pages call them meetings. */
export interface MeetingListRow {
  id: string;
  title: string;
  source: MeetingSource;
  session_status: SessionStatus;
  minutes_status: MinutesStatus | null;
  recording_state: RecordingState | null;
  recorder_seen_at: string | null;
  started_at: string | null;
  created_at: string;
  ended_at: string | null;
  duration_seconds: number | null;
  bot_live: boolean;
  project_id: string;
  project_name: string | null;
  project_color: FolderColor | null;
  created_by: string;
  created_by_name: string | null;
  created_by_left: boolean;
  is_favorite: boolean;
  has_failed_push: boolean;
  can_manage: boolean;
  /** Without it, whoever may manage the meeting may delete it. */
  can_delete?: boolean | null;
}

export interface MeetingList {
  filters: { projects: { id: string; name: string }[]; creators: { id: string; name: string }[] };
  pending: { draft_minutes: number; failed_pushes: number; failed_sessions: number; total: number };
  sessions: MeetingListRow[];
}

export interface TrashRow {
  id: string;
  title: string;
  project_id: string;
  project_name: string | null;
  deleted_at: string;
  restore_until: string;
}

export interface CalendarHoliday {
  day: string;
  names: Record<string, string>;
}

export interface LinkableMeeting {
  id: string;
  project_id: string;
  title: string;
  minutes_status: MinutesStatus | null;
  inherited_context: string | null;
}

export interface NewSessionContext {
  stt_language_default: string | null;
  capabilities: {
    translation: boolean;
    save_recording: boolean;
    auto_title: boolean;
    import_transcript: boolean;
  };
  translation_reason: "incident" | null;
  project_default_contexts: Record<string, string>;
  linkable: LinkableMeeting[];
  has_seat: boolean;
  credits_left: number | null;
  meeting_bot_reason: "audience" | "incident" | null;
  import_audio: boolean;
  import_audio_reason: "incident" | null;
}

export interface NewSessionRequest {
  recorder_id: string;
  project_id: string;
  title: string;
  /** The service may replace a title that the member did not write. */
  title_auto: boolean;
  context: string | null;
  linked_session_id: string | null;
  stt_language: string | null;
  time_zone?: string;
}

export interface EndSessionRequest {
  /** The service itself gives up an abandoned recording. */
  stop_reason?: Exclude<StopReason, "abandoned">;
  /** Ends the meeting without drafting; without it the service drafts with the choices below. */
  defer_minutes_generation?: true;
  preset?: string | null;
  personal_template_id?: string | null;
  minutes_language?: string | null;
  detail?: string;
  context?: string | null;
  expected_version?: number;
}

export interface EndSessionResult {
  status: "stopped" | SessionStatus;
  failure_reason?: string | null;
}

export const getNewSessionContext = (client: AskingClient) =>
  client.get<NewSessionContext>(apiPath`sessions/new-context`);

export const getCalendarHolidays = (client: AskingClient, from: string, to: string) =>
  client.get<{ holidays: CalendarHoliday[] }>(withQuery(apiPath`sessions/calendar-holidays`, { from, to }));

export const listSessions = (client: AskingClient, filter: { project_id?: string } = {}) =>
  client.get<MeetingList>(withQuery(apiPath`sessions`, { project_id: filter.project_id || undefined }));

export const createSession = (client: ApiClient, meeting: NewSessionRequest) =>
  client.post<{ id: string }>(apiPath`sessions`, meeting);

export const endSession = (client: ApiClient, id: string, request: EndSessionRequest = {}) =>
  client.post<EndSessionResult>(apiPath`sessions/${id}/end`, request, { timeoutMs: ENDING_TIMEOUT_MS });

export const updateSession = (client: ApiClient, id: string, changes: Record<string, unknown>) =>
  client.post(apiPath`sessions/${id}`, changes);

export const renameSession = (client: ApiClient, id: string, title: string) =>
  client.patch(apiPath`sessions/${id}`, { title });

export const setSessionContext = (client: ApiClient, id: string, context: string | null) =>
  client.patch(apiPath`sessions/${id}/context`, { context });

export const setSessionFavorite = (client: ApiClient, id: string, favorite: boolean) =>
  client.patch(apiPath`sessions/${id}/favorite`, { favorite });

export const moveSession = (client: ApiClient, id: string, projectId: string) =>
  client.post(apiPath`sessions/${id}/move`, { project_id: projectId });

/** Into the trash. */
export const deleteSession = (client: ApiClient, id: string) => client.delete(apiPath`sessions/${id}`);

export const listTrash = (client: AskingClient) =>
  client.get<{ sessions: TrashRow[] }>(apiPath`sessions/trash`);

export const restoreSession = (client: ApiClient, id: string) =>
  client.post(apiPath`sessions/${id}/restore`, {});

interface ImportResult {
  id: string;
  status: "stopped" | SessionStatus;
}

export const uploadMeetingAudio = (client: ApiClient, form: FormData) =>
  client.post<ImportResult>(apiPath`sessions/upload-audio`, form, { timeoutMs: FILE_IMPORT_TIMEOUT_MS });

export const importMeetingTranscript = (client: ApiClient, form: FormData) =>
  client.post<ImportResult>(apiPath`sessions/import-transcript`, form, { timeoutMs: FILE_IMPORT_TIMEOUT_MS });
