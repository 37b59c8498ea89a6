import type { Translator } from "../../messages";
import type { TranscriptSearchView } from "./use-transcript-search";

/** Why there are no results to count; null when there are some. */
export function searchObstacle(
  { query, matches, loading, loadingHistory, error }: TranscriptSearchView,
  t: Translator<"common.transcriptSearch">,
): string | null {
  if (query.trim() === "") return "";
  if (matches.length > 0) return null;
  if (loading) return t(loadingHistory ? "loadingHistory" : "loading");
  return t(error ? "error" : "noMatches");
}

type Counted = Pick<TranscriptSearchView, "matches" | "total" | "more" | "selectedId">;

/** "5 / 6件"; "30+件" while the service has more than was fetched. */
export function searchCountLabel(
  { matches, total, more, selectedId }: Counted,
  t: Translator<"common.transcriptSearch">,
): string {
  const n = total ?? matches.length;
  const isOpenEnded = more && total === undefined;
  const index = matches.findIndex(({ id }) => id === selectedId) + 1;
  if (index === 0) return t(isOpenEnded ? "countMore" : "count", { n });
  return t(isOpenEnded ? "positionMore" : "position", { index, n });
}
