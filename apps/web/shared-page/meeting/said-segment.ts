import type { TranscriptSearchMatch, TranscriptSegment } from "@rurove/api-client/resources/transcript";

/** A sentence that is shared, as transcripts are read everywhere. Guests get it as it stands now. */
export const saidSegment = ({
  id,
  speaker_key,
  t_start_ms,
  t_end_ms,
  text_original,
  text_translation,
  source = null,
}: TranscriptSearchMatch): TranscriptSegment => ({
  id,
  speaker_key,
  t_start_ms,
  t_end_ms,
  text_ja: text_original,
  text_translated: text_translation,
  cut: false,
  edited: false,
  original_text: null,
  source,
});
