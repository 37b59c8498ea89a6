import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { keepUnchanged } from "../../service/keep-unchanged";

/** In the order of speech, each once and as it came last; the same list as long as nothing new comes. */
export function mergeSegments(
  known: readonly TranscriptSearchMatch[],
  more: readonly TranscriptSearchMatch[],
): readonly TranscriptSearchMatch[] {
  const byId = new Map(known.map((segment) => [segment.id, segment]));
  const news = more.filter((segment) => {
    const before = byId.get(segment.id);
    const now = keepUnchanged(before, segment) as TranscriptSearchMatch;
    byId.set(segment.id, now);
    return now !== before;
  });
  return news.length === 0 ? known : [...byId.values()].sort((one, other) => one.seq - other.seq);
}
