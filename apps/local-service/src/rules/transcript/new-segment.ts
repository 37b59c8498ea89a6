import { newId } from "../../store/ids";
import type { Segment } from "../../store/records/meetings";

type Given = "seq" | "speaker_key" | "text_ja";

/** A sentence as it was recognised, read from a file or made up, before anybody has edited it. */
export const newSegment = (segment: Pick<Segment, Given> & Partial<Segment>): Segment => ({
  id: newId(),
  t_start_ms: null,
  t_end_ms: null,
  text_translated: null,
  source_language_durations: null,
  cut: false,
  original: null,
  source: null,
  ...segment,
});
