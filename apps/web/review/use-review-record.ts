import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { useState } from "react";
import { type LoadedAnswer, useLoadedAnswer } from "../service/loaded-answer";

/**
 * The record of a meeting, read anew when somebody says that it has changed. What the page itself has changed takes its
 * place in the same moment, so that nobody sees the old text once more.
 */
export function useReviewRecord(
  loaded: LoadedAnswer<MinutesReview>,
): [record: MinutesReview, replace: (next: MinutesReview) => void] {
  const { data: answer } = useLoadedAnswer(loaded);
  const [{ record, of }, setState] = useState({ record: answer, of: answer });
  if (of !== answer) setState({ record: answer, of: answer });
  return [of === answer ? record : answer, (next) => setState((now) => ({ ...now, record: next }))];
}
