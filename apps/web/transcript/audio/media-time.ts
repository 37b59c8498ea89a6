import type { AudioRecording } from "@rurove/api-client/resources/audio-recordings";
import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";

export type TimeRange = readonly [startMs: number, endMs: number];

/** What must be known of a recording to play it */
export interface MeetingSound
  extends Pick<AudioRecording, "id" | "state" | "expires_at" | "duration_ms" | "spans" | "gaps"> {
  /** What was cut, in the recording's own time, where only that is known */
  skip_ranges_ms?: readonly TimeRange[];
}

/** `now` decides, not the state alone: recordings expire while the page is open. */
export const isPlayable = ({ state, expires_at, duration_ms }: MeetingSound, now: number): boolean =>
  state === "ready" && (expires_at === null || Date.parse(expires_at) > now) && (duration_ms ?? 0) > 0;

type Span = MeetingSound["spans"][number];

export const spansInOrder = ({ spans }: MeetingSound): Span[] =>
  spans
    .filter((span) => span.session_end_ms > span.session_start_ms && span.media_end_ms > span.media_start_ms)
    .sort((one, other) => one.session_start_ms - other.session_start_ms);

/** Where a stretch of the meeting lies in a recording that holds all of it. */
function mediaRangeOf(recording: MeetingSound, [start, end]: TimeRange): TimeRange | null {
  const spans = spansInOrder(recording);
  const first = spans.findIndex((span) => span.session_start_ms <= start && start < span.session_end_ms);
  let span = spans[first];
  if (!span) return null;
  const mediaStart = span.media_start_ms + start - span.session_start_ms;
  for (let next = first + 1; end > span.session_end_ms; next++) {
    const follower = spans[next];
    const isJoined =
      follower?.session_start_ms === span.session_end_ms && follower.media_start_ms === span.media_end_ms;
    if (!follower || !isJoined) return null;
    span = follower;
  }
  const mediaEnd = span.media_start_ms + end - span.session_start_ms;
  const isBroken = recording.gaps.some((gap) => gap.start_ms < mediaEnd && gap.end_ms > mediaStart);
  return isBroken ? null : [mediaStart, mediaEnd];
}

interface SegmentMediaRange {
  recordingId: string;
  mediaStartMs: number;
  mediaEndMs: number;
}

/** Where a statement can be heard: in the one recording that holds all of it. */
export function segmentMediaRange(
  recordings: readonly MeetingSound[],
  { t_start_ms, t_end_ms }: Pick<TranscriptSegment, "t_start_ms" | "t_end_ms">,
  now: number,
): SegmentMediaRange | null {
  if (t_start_ms === null) return null;
  const stretch: TimeRange = [t_start_ms, t_end_ms ?? t_start_ms];
  const found = recordings.flatMap((recording) => {
    const range = isPlayable(recording, now) && mediaRangeOf(recording, stretch);
    return range ? { recordingId: recording.id, mediaStartMs: range[0], mediaEndMs: range[1] } : [];
  });
  return found.length === 1 ? (found[0] ?? null) : null;
}

/** What was cut of the meeting, in the recording's own time. */
export function cutMediaRanges(recording: MeetingSound, cuts: readonly TimeRange[]): readonly TimeRange[] {
  if (recording.skip_ranges_ms) return recording.skip_ranges_ms;
  const ranges = spansInOrder(recording).flatMap((span) =>
    cuts.flatMap(([start, end]): TimeRange[] => {
      const from = Math.max(start, span.session_start_ms);
      const to = Math.min(end, span.session_end_ms);
      const shift = span.media_start_ms - span.session_start_ms;
      return to > from ? [[from + shift, to + shift]] : [];
    }),
  );
  return ranges.sort(([one], [other]) => one - other);
}

/** The moment of the meeting that is heard at a place of the recording. */
export function sessionTimeAt(recording: MeetingSound, mediaMs: number): number {
  const span = recording.spans
    .toSorted((one, other) => one.media_start_ms - other.media_start_ms)
    .findLast(({ media_start_ms }) => media_start_ms <= mediaMs);
  return span ? span.session_start_ms + mediaMs - span.media_start_ms : mediaMs;
}

/** Where a moment of the meeting is heard, or else the next one that can be. */
export function mediaTimeAt(recording: MeetingSound, sessionMs: number): number {
  const spans = spansInOrder(recording);
  const span = spans.find(({ session_end_ms }) => sessionMs < session_end_ms);
  if (!span) return recording.duration_ms ?? 0;
  return span.media_start_ms + Math.max(0, sessionMs - span.session_start_ms);
}

/** Where playing goes on when it has come into a stretch that is left out. */
export const skipTargetAt = (ranges: readonly TimeRange[], ms: number): number | null =>
  ranges.find(([start, end]) => start <= ms && ms < end - 1)?.[1] ?? null;
