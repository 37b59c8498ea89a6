import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { renameSession } from "@rurove/api-client/resources/sessions";
import { useEffectEvent, useState } from "react";
import { getApiClient } from "../../service/registry";

/** Gives the meeting another title; `run` says whether it was taken. */
export function useRename(review: MinutesReview, onReview: (review: MinutesReview) => void) {
  const { session } = review;
  const [hasFailed, setFailed] = useState(false);
  /** Minutes and transcript may have been saved while the title was on its way. */
  const takeTitle = useEffectEvent((title: string) =>
    onReview({ ...review, session: { ...review.session, title } }),
  );
  const run = async (text: string): Promise<boolean> => {
    const title = text.trim();
    setFailed(false);
    if (title === "" || title === session.title) return true;
    try {
      await renameSession(getApiClient(), session.id, title);
      takeTitle(title);
      return true;
    } catch {
      setFailed(true);
      return false;
    }
  };
  return { run, hasFailed };
}
