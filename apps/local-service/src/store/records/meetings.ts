export type MeetingSource = "live" | "meeting_bot" | "upload_audio" | "import_transcript";

/** Where a meeting stands. Lists, review and recovery each show it in words of their own. */
export type MeetingStatus = "recording" | "stopped" | "transcribing" | "generating" | "ready" | "failed";

export type RecorderState = "starting" | "recording" | "paused" | "interrupted" | "saving" | "stopped";

export interface Meeting {
  id: string;
  org_id: string;
  project_id: string;
  title: string;
  /** The title was never typed: the first minutes give a better one. */
  title_auto: boolean;
  source: MeetingSource;
  status: MeetingStatus;
  failure_reason: string | null;
  created_by: string;
  created_at: string;
  started_at: string | null;
  ended_at: string | null;
  duration_seconds: number | null;
  stop_reason: string | null;
  context: string | null;
  /** The earlier meeting that this one continues. */
  linked_session_id: string | null;
  stt_language: string | null;
  /** Live translation was refused and stays off for this recording. */
  translation_denied: boolean;
  recorder: Recorder;
  transcript: Transcript;
  /** User ids. */
  favourite_of: string[];
  /** By user id the ids of the segments marked. */
  marks: Record<string, string[]>;
  deleted: Deletion | null;
}

export interface Deletion {
  by: string;
  at: string;
  /** The way back is closed although the time to restore is not over. */
  audio_going: boolean;
}

/** Who records. One page at a time holds the lease; it ends by silence. */
export interface Recorder {
  /** Null for a recorder that never told its state. */
  state: RecorderState | null;
  /** The page that started the meeting, which may ask again after a time-out. */
  opened_by: string | null;
  /** The page that claimed the recording last. */
  holder: string | null;
  /** Counts the claims over the meeting's whole life. */
  epoch: number;
  seen_at: string | null;
  incomplete: boolean;
  /** The holder counts down the last minutes of a month that is used up. */
  knows_grace: boolean;
}

export interface Transcript {
  /** In the order of `seq`, which has gaps that may be filled later. */
  segments: Segment[];
  /** Speakers whom somebody named, merged or added. */
  speakers: Speaker[];
  speaker_overrides: Record<string, string>;
  /** The latest ones, to be undone. */
  edits: TranscriptEdit[];
}

/** The transcript without its history: what a version of the minutes keeps of it. */
export type TranscriptContent = Pick<Transcript, "segments" | "speakers" | "speaker_overrides">;

export interface Segment {
  id: string;
  seq: number;
  speaker_key: string;
  t_start_ms: number | null;
  t_end_ms: number | null;
  /** The original, in any language. */
  text_ja: string;
  text_translated: string | null;
  source_language_durations: Record<string, number> | null;
  cut: boolean;
  /** What was recognised, kept once somebody has corrected it. */
  original: { text_ja: string; text_translated: string | null } | null;
  /** Lines of the imported file. */
  source: { line_start: number; line_end: number; speaker_label?: string } | null;
}

export interface Speaker {
  key: string;
  name: string | null;
  number: number | null;
  merged_into: string | null;
  given: boolean;
}

/** One change with what it changed, so that it can be undone. */
export interface TranscriptEdit {
  revision: string;
  /** The changed sentences and all speakers, before and after. */
  before: TranscriptContent;
  after: TranscriptContent;
}
