import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import type { TranscriptSearchView } from "./use-transcript-search";

/** Goes to the next or previous match, round at both ends; at the last one more are fetched first. */
export async function stepSearch(
  search: TranscriptSearchView,
  direction: 1 | -1,
  choose: (match: TranscriptSearchMatch) => void,
): Promise<void> {
  let matches = search.known;
  const at = matches.findIndex(({ id }) => id === search.selectedId);
  const last = matches.length - 1;
  if (direction === 1 && at >= 0 && at === last && search.more) {
    const longer = await search.loadMore();
    if (!longer || longer.length <= matches.length) return;
    matches = longer;
  }
  const first = direction === 1 ? 0 : last;
  const next = matches[at < 0 ? first : (at + direction + matches.length) % matches.length];
  if (next) choose(next);
  search.inputRef.current?.focus({ preventScroll: true });
}
