import type { LiveTranscriptLine } from "../lines";
import { type StoredSegment, saidIn } from "./stored-segment";

/**
 * Adds what was fetched for a search result or a mark to the lines of a recording. A page that joined a running
 * recording has only what was said since.
 */
export function mergeStoredSegments(
  finals: readonly LiveTranscriptLine[],
  segments: readonly StoredSegment[],
): readonly LiveTranscriptLine[] {
  if (segments.length === 0) return finals;
  const stored = new Map(segments.map((segment) => [segment.seq, segment]));
  const merged = finals.map((line) => {
    const segment = line.seq === undefined ? undefined : stored.get(line.seq);
    if (!segment) return line;
    stored.delete(segment.seq);
    return { ...line, ...contentOf(segment) };
  });
  for (const segment of stored.values())
    merged.push({
      key: `s${segment.seq}`,
      seq: segment.seq,
      ...contentOf(segment),
      presentationMode: "sentence",
      isFetched: true,
    });
  const placeOf = ({ seq }: LiveTranscriptLine) => seq ?? Number.MAX_SAFE_INTEGER;
  return merged.sort((a, b) => placeOf(a) - placeOf(b));
}

const contentOf = (segment: StoredSegment) => ({
  ...saidIn(segment),
  translated: segment.text_translation ?? "",
});
