import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

export const SENTENCE_MAX_LENGTH = 10_000;

/** `details.message_key` of a mark on a segment that the service has not stored yet. */
export const SEGMENT_NOT_SAVED_KEY = "transcript_marks.segment_not_saved";

/** The service goes through the whole transcript before it answers. */
const EDIT_LIMITS = { timeoutMs: 240_000 };

/** `speaker_key` of sentences that belong to no voice that was told apart. */
export const SPEAKER_UNKNOWN = "speaker_unknown";

export interface NewTranscriptSegment {
  speaker_key: string;
  seq: number;
  t_start_ms: number | null;
  t_end_ms: number | null;
  /** The original, in whatever language was spoken. */
  text_ja: string;
  text_translated: string | null;
  source_language_durations: Record<string, number> | null;
}

/** Lines of an imported file. */
export interface SourceLines {
  line_start: number;
  line_end: number;
  speaker_label?: string;
}

export interface TranscriptSegment {
  id: string;
  speaker_key: string;
  t_start_ms: number | null;
  t_end_ms: number | null;
  text_ja: string;
  text_translated: string | null;
  cut: boolean;
  edited: boolean;
  original_text: string | null;
  source: SourceLines | null;
}

export interface TranscriptSpeaker {
  key: string;
  name: string | null;
  number: number | null;
  merged_into: string | null;
  given: boolean;
}

export interface TranscriptState {
  speakers: TranscriptSpeaker[];
  /** Speaker key by segment id. */
  speaker_overrides: Record<string, string>;
  speaker_order: string[];
  cut_ranges_ms: [number, number][];
}

export interface TranscriptSearchMatch {
  id: string;
  seq: number;
  speaker_key: string;
  t_start_ms: number | null;
  t_end_ms: number | null;
  text_original: string;
  text_translation: string | null;
  source?: SourceLines | null;
}

export type TranscriptEditRequest =
  | { kind: "edit"; segment_id: string; expected_text: string; text: string }
  | { kind: "revert"; segment_id: string; expected_text: string }
  | { kind: "cut" | "uncut"; segment_ids: string[] }
  | {
      kind: "replace";
      query: string;
      replacement: string;
      targets: { segment_id: string; expected_text: string }[];
    }
  | {
      kind: "speaker";
      from: string;
      /** Null for everything that this speaker said. */
      segment_ids: string[] | null;
      to: { key: string } | { name: string };
    }
  | { kind: "speaker_reset"; key: string };

export interface TranscriptEditResult {
  /** What changed; empty means that everything must be read again. */
  segments: TranscriptSegment[];
  state: TranscriptState;
  /** Undoes this change. */
  revision: string;
}

export interface MemberOption {
  id: string;
  display_name: string;
  email: string;
}

export interface SpeakerNameOptions {
  me: MemberOption | null;
  users: MemberOption[];
  next_cursor: string | null;
  total: number;
}

export const postTranscriptSegments = (
  client: ApiClient,
  batch: { session_id: string; segments: NewTranscriptSegment[]; recorder_id?: string },
) => client.post<{ translation_refused?: boolean }>(apiPath`transcript/segments`, batch);

export const searchTranscript = (
  client: AskingClient,
  sessionId: string,
  { q, cursor, limit }: { q: string; cursor?: string; limit?: number },
) =>
  client.get<{ matches: TranscriptSearchMatch[]; next_cursor: string | null }>(
    withQuery(apiPath`transcript/sessions/${sessionId}/search`, { q, cursor, limit }),
  );

export const listTranscriptMarks = (client: AskingClient, sessionId: string) =>
  client.get<{ marks: TranscriptSearchMatch[] }>(apiPath`transcript/sessions/${sessionId}/marks`);

export const addTranscriptMark = (
  client: ApiClient,
  sessionId: string,
  mark: { segment_id: string } | { seq: number },
) => client.post<TranscriptSearchMatch>(apiPath`transcript/sessions/${sessionId}/marks`, mark);

export const deleteTranscriptMark = (client: ApiClient, sessionId: string, segmentId: string) =>
  client.delete(apiPath`transcript/sessions/${sessionId}/marks/${segmentId}`);

export const postTranscriptEdits = (client: ApiClient, sessionId: string, edit: TranscriptEditRequest) =>
  client.post<TranscriptEditResult>(apiPath`sessions/${sessionId}/transcript-edits`, edit, EDIT_LIMITS);

export const undoTranscriptEdit = (client: ApiClient, sessionId: string, revision: string) =>
  client.post<TranscriptEditResult & { skipped: string[] }>(
    apiPath`sessions/${sessionId}/transcript-edits/undo`,
    { revision },
    EDIT_LIMITS,
  );

export const listSpeakerNameOptions = (
  client: AskingClient,
  sessionId: string,
  { q, cursor, limit, ids }: { q?: string; cursor?: string; limit?: number; ids?: readonly string[] },
) =>
  client.get<SpeakerNameOptions>(
    withQuery(apiPath`sessions/${sessionId}/speaker-name-options`, { q: q || undefined, cursor, limit, ids }),
  );
