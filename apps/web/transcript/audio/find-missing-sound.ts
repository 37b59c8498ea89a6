import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { isPlayable, type MeetingSound, spansInOrder, type TimeRange } from "./media-time";

/** A stretch of the meeting that nobody can hear. */
export interface SoundHole {
  stretch: TimeRange;
  /** The recording that it belongs to: most begin where that breaks off. */
  recordingId: string;
}

/** What a killed page may lose of its last words isn't worth a line. */
const WORTH_TELLING_MS = 3000;

/**
 * Where the meeting has gone on without being recorded: its clock stands only in a pause, so every jump between two
 * sounds is one. There is none while a recording is still being made.
 */
export function findMissingSound(
  recordings: readonly MeetingSound[],
  segments: readonly Pick<TranscriptSegment, "t_start_ms" | "t_end_ms">[],
): SoundHole[] {
  const now = Date.now();
  if (recordings.length === 0 || !recordings.every((recording) => isPlayable(recording, now))) return [];
  const wordsEndMs = Math.max(0, ...segments.map(({ t_start_ms, t_end_ms }) => t_end_ms ?? t_start_ms ?? 0));
  const spans = recordings
    .flatMap((recording) => spansInOrder(recording).map((span) => ({ ...span, recordingId: recording.id })))
    .sort((one, other) => one.session_start_ms - other.session_start_ms);

  const holes: SoundHole[] = [];
  let recordingId = spans[0]?.recordingId ?? "";
  let heardMs = 0;
  for (const span of [...spans, null]) {
    const startMs = span?.session_start_ms ?? wordsEndMs;
    if (startMs - heardMs >= WORTH_TELLING_MS) holes.push({ stretch: [heardMs, startMs], recordingId });
    if (!span || span.session_end_ms <= heardMs) continue;
    heardMs = span.session_end_ms;
    recordingId = span.recordingId;
  }
  return holes;
}

/** The stretch of the meeting that the player of one recording shows, with what is missing there. */
export function railOf(recording: MeetingSound, holes: readonly SoundHole[]) {
  const missing = holes
    .filter(({ recordingId }) => recordingId === recording.id)
    .map(({ stretch }): TimeRange => stretch);
  const heard = spansInOrder(recording).map(
    (span): TimeRange => [span.session_start_ms, span.session_end_ms],
  );
  const all = heard.length > 0 ? [...heard, ...missing] : [[0, recording.duration_ms ?? 0] as const];
  return {
    startMs: Math.min(...all.map(([start]) => start)),
    endMs: Math.max(...all.map(([, end]) => end)),
    missing,
  };
}
