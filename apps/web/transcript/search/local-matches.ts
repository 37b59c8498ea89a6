import type { TranscriptSearchMatch, TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { evenLetters } from "../../lib/search-key";
import { findMatchRanges } from "../sentence/find-match-ranges";

export function findLocalMatches(
  segments: readonly TranscriptSearchMatch[],
  query: string,
): readonly TranscriptSearchMatch[] {
  const term = evenLetters(query.trim());
  if (!term) return [];
  return segments.filter(
    ({ text_original, text_translation }) =>
      evenLetters(text_original).includes(term) || evenLetters(text_translation ?? "").includes(term),
  );
}

/** Which line of a bilingual sentence holds what was searched for. */
export function matchedTextSide(
  { text_original, text_translation }: TranscriptSearchMatch,
  query: string,
): "original" | "translation" {
  const isIn = (text: string) => findMatchRanges(text, query).length > 0;
  return !isIn(text_original) && text_translation && isIn(text_translation) ? "translation" : "original";
}

/** What can be found in a transcript that the page holds whole: everything that isn't cut. */
export const toSearchSegments = (transcript: readonly TranscriptSegment[]): TranscriptSearchMatch[] =>
  transcript.flatMap(
    ({ id, speaker_key, t_start_ms, t_end_ms, text_ja, text_translated, cut, source }, index) =>
      cut
        ? []
        : {
            id,
            seq: index + 1,
            speaker_key,
            t_start_ms,
            t_end_ms,
            text_original: text_ja,
            text_translation: text_translated,
            source: source && { line_start: source.line_start, line_end: source.line_end },
          },
  );
