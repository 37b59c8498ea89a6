import { copyOf } from "../../store/observed-row";
import type { TranscriptContent } from "../../store/records/meetings";

/** The transcript as it is now; later corrections don't reach the copy. */
export const transcriptCopy = ({
  segments,
  speakers,
  speaker_overrides,
}: TranscriptContent): TranscriptContent => copyOf({ segments, speakers, speaker_overrides });
