import type { LiveTranscriptLine } from "../lines";

/** Puts the stretches without words where these will stand. */
export function withComingLines(
  lines: readonly LiveTranscriptLine[],
  coming: readonly LiveTranscriptLine[],
): readonly LiveTranscriptLine[] {
  if (coming.length === 0) return lines;
  const all = [...lines];
  for (const stretch of coming) {
    const before = all.findLastIndex(({ seq }) => seq !== undefined && seq < (stretch.seq ?? 0));
    all.splice(before + 1, 0, stretch);
  }
  return all;
}
