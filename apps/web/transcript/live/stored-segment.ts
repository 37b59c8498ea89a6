import { SPEAKER_UNKNOWN, type TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";

/** A sentence as the service keeps it. */
export type StoredSegment = Pick<
  TranscriptSearchMatch,
  "seq" | "speaker_key" | "t_start_ms" | "t_end_ms" | "text_original" | "text_translation"
>;

/** What was said, as lines of a live transcript have it. */
export const saidIn = (segment: StoredSegment) => ({
  speaker: segment.speaker_key === SPEAKER_UNKNOWN ? "" : segment.speaker_key,
  text: segment.text_original,
  translated: segment.text_translation,
  tStartMs: segment.t_start_ms,
  tEndMs: segment.t_end_ms,
});
