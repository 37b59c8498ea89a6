import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { useMemo, useState } from "react";
import { type Rename, useRename } from "./use-rename";

/**
 * A meeting's record under the title that it was given on this page. Records that were asked for before may still
 * come, and the page may show something else by the time the title is saved.
 */
export function useTitledReview<Review extends MinutesReview | null>(
  sessionId: string,
  record: Review,
  /** Given before this page was shown, maybe after the record was asked for */
  earlierTitle: string | null = null,
): { review: Review; title: string | null; rename: Rename } {
  const [givenHere, setGiven] = useState<string | null>(null);
  const given = givenHere ?? earlierTitle;
  const title = given ?? record?.session.title ?? null;
  const rename = useRename(() => ({ id: sessionId, title: title ?? "" }), setGiven);
  const review = useMemo(
    () => (record && given !== null ? { ...record, session: { ...record.session, title: given } } : record),
    [record, given],
  );
  return { review, title, rename };
}
