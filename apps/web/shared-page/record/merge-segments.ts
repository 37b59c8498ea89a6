import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";

/** In the order of speech, each once and as it came last; the same list as long as nothing comes. */
export function mergeSegments(
  known: readonly TranscriptSearchMatch[],
  more: readonly TranscriptSearchMatch[],
): readonly TranscriptSearchMatch[] {
  if (more.length === 0) return known;
  const byId = new Map([...known, ...more].map((segment) => [segment.id, segment]));
  return [...byId.values()].sort((one, other) => one.seq - other.seq);
}
