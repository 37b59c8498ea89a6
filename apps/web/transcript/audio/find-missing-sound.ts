import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { isPlayable, type MeetingSound, spansInOrder, type TimeRange } from "./media-time";

/** A stretch of the meeting with words and without sound. */
export interface SoundHole {
  stretch: TimeRange;
  /** The recording that lacks it, and where in the recording's own time. */
  recordingId: string;
  mediaMs: number;
}

/** What a killed page may lose of its last words isn't worth a line. */
const WORTH_TELLING_MS = 3000;

/**
 * Where something was said that can't be heard. A pause has no words, so it is none; nor is there any while a recording
 * is still being made.
 */
export function findMissingSound(
  recordings: readonly MeetingSound[],
  segments: readonly Pick<TranscriptSegment, "t_start_ms" | "t_end_ms">[],
): SoundHole[] {
  const now = Date.now();
  if (recordings.length === 0 || !recordings.every((recording) => isPlayable(recording, now))) return [];
  const said = segments.flatMap(({ t_start_ms: start, t_end_ms: end }): TimeRange[] =>
    start === null ? [] : [[start, end ?? start]],
  );
  const wordsEndMs = Math.max(0, ...said.map(([, end]) => end));
  const spans = recordings
    .flatMap((recording) => spansInOrder(recording).map((span) => ({ ...span, recordingId: recording.id })))
    .sort((one, other) => one.session_start_ms - other.session_start_ms);

  const holes: SoundHole[] = [];
  let place = { recordingId: spans[0]?.recordingId ?? "", mediaMs: 0 };
  let heardMs = 0;
  for (const span of [...spans, null]) {
    const stretch: TimeRange = [heardMs, span?.session_start_ms ?? wordsEndMs];
    if (wordsIn(stretch, said) >= WORTH_TELLING_MS) holes.push({ stretch, ...place });
    if (!span || span.session_end_ms <= heardMs) continue;
    heardMs = span.session_end_ms;
    place = { recordingId: span.recordingId, mediaMs: span.media_end_ms };
  }
  return holes;
}

const wordsIn = ([from, to]: TimeRange, said: readonly TimeRange[]): number =>
  said.reduce((sum, [start, end]) => sum + Math.max(0, Math.min(end, to) - Math.max(start, from)), 0);

/** The time of a player's rail: that of the recording, with room for its holes. */
export function railOf(recordingId: string, holes: readonly SoundHole[]) {
  let lengthMs = 0;
  const rooms = holes
    .filter((hole) => hole.recordingId === recordingId)
    .map(({ mediaMs, stretch: [start, end] }) => {
      const from = mediaMs + lengthMs;
      lengthMs += end - start;
      return { mediaMs, from, to: from + end - start };
    });
  return {
    holes: rooms.map(({ from, to }): TimeRange => [from, to]),
    ofMedia(ms: number): number {
      const last = rooms.findLast(({ mediaMs }) => mediaMs <= ms);
      return last ? last.to + ms - last.mediaMs : ms;
    },
    toMedia(ms: number): number {
      const last = rooms.findLast(({ from }) => from <= ms);
      return last ? last.mediaMs + Math.max(0, ms - last.to) : ms;
    },
  };
}
