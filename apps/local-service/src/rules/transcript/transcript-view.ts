import type { Meeting, Segment, TranscriptContent } from "../../store/records/meetings";
import type { Member } from "../../store/records/people";
import type { Store } from "../../store/store";
import { latestVersion } from "../minutes-versions";
import { isRecorderOf } from "../rights";
import { speakerOrder } from "./speakers";

/** A sentence as the application reads it; a corrected one has lost its translation. */
export const segmentView = ({ id, speaker_key, t_start_ms, t_end_ms, text_ja, ...segment }: Segment) => ({
  id,
  speaker_key,
  t_start_ms,
  t_end_ms,
  text_ja,
  text_translated: segment.original ? null : segment.text_translated,
  cut: segment.cut,
  edited: segment.original !== null,
  original_text: segment.original?.text_ja ?? null,
  source: segment.source,
});

/** In the order of speaking: some sentences come late. One without times stays behind the one before it. */
export function inTimeOrder(segments: readonly Segment[]): Segment[] {
  let latest = 0;
  const placed = segments.map((segment) => {
    latest = segment.t_start_ms ?? latest;
    return { segment, place: latest };
  });
  return placed.toSorted((one, other) => one.place - other.place).map(({ segment }) => segment);
}

/** One range for each run of cut sentences with times. */
const cutRanges = (segments: Segment[]): [number, number][] => {
  const ranges: [number, number][] = [];
  let open = false;
  for (const { cut, t_start_ms, t_end_ms } of segments) {
    if (t_start_ms === null || t_end_ms === null) continue;
    const last = ranges.at(-1);
    if (cut && open && last) last[1] = Math.max(last[1], t_end_ms);
    else if (cut) ranges.push([t_start_ms, t_end_ms]);
    open = cut;
  }
  return ranges;
};

export const transcriptState = (transcript: TranscriptContent) => ({
  speakers: transcript.speakers,
  speaker_overrides: transcript.speaker_overrides,
  speaker_order: speakerOrder(transcript),
  cut_ranges_ms: cutRanges(inTimeOrder(transcript.segments)),
});

export type TranscriptLock =
  "not_recorder" | "generating" | "saving" | "bot_processing" | "transcribing" | "approved";

/** Why this member can't correct the transcript at present. */
export function transcriptLock(store: Store, member: Member, meeting: Meeting): TranscriptLock | null {
  if (!isRecorderOf(store, member, meeting)) return "not_recorder";
  if (meeting.status === "generating") return "generating";
  if (meeting.recorder.state === "saving") return "saving";
  if (meeting.status === "transcribing")
    return meeting.source === "meeting_bot" ? "bot_processing" : "transcribing";
  return latestVersion(store, meeting.id)?.status === "approved" ? "approved" : null;
}
