import { grammarOf } from "../../drafting/grammar/grammar-of";
import type { SpokenLine } from "../../drafting/spoken-line";
import type { Vocabulary } from "../../drafting/vocabulary";
import type { Segment, TranscriptContent } from "../../store/records/meetings";
import { speakerLabels } from "./speakers";
import { inTimeOrder } from "./transcript-view";

/** The live translation of a sentence, where it happens to be in the language asked for. */
const textIn = ({ text_ja, text_translated }: Segment, { locale }: Vocabulary): string =>
  text_translated && grammarOf(text_ja).locale !== locale && grammarOf(text_translated).locale === locale
    ? text_translated
    : text_ja;

/** What was said, without cut sentences, by speakers under their present names. */
export function spokenLines(transcript: TranscriptContent, words: Vocabulary): SpokenLine[] {
  const labelOf = speakerLabels(transcript);
  return inTimeOrder(transcript.segments)
    .filter(({ cut }) => !cut)
    .map((segment) => {
      const { name, number } = labelOf(segment);
      return {
        id: segment.id,
        text: textIn(segment, words),
        quote: segment.text_ja,
        speaker: name ?? (number === null ? words.unknownSpeaker : words.speaker(number)),
        startMs: segment.t_start_ms,
        fileLine: segment.source?.line_start ?? null,
      };
    });
}
