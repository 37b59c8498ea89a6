import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { type LoadedAnswer, loadedChangedTo, useLoadedAnswer } from "../service/loaded-answer";

/**
 * The record of a meeting, read anew when somebody says that it has changed. What the page itself has changed takes its
 * place.
 */
export function useReviewRecord(
  loaded: LoadedAnswer<MinutesReview>,
): [record: MinutesReview, replace: (next: MinutesReview) => void] {
  return [useLoadedAnswer(loaded).data, (next) => loadedChangedTo(next, loaded)];
}
