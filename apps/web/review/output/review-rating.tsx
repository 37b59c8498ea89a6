import { RatingButton, useMinutesRating } from "../../minutes/output/minutes-rating";
import { useEditing } from "../editing/editing-provider";
import { useUnfinishedWork } from "../unfinished-work";
import { useReview } from "../use-review";

/** Asks how the minutes were, but nobody who is in the middle of something or has come for one item or sentence. */
export function useReviewRating() {
  const { review, minutes, standing, focus } = useReview();
  const { edit } = useEditing();
  const unfinished = useUnfinishedWork();
  return useMinutesRating({
    sessionId: review.session.id,
    meetingTitle: review.session.title,
    version: minutes.version,
    isLatest: standing.isLatest,
    hold: edit !== null || unfinished !== null || (focus.item ?? focus.segment) !== null,
  });
}

/** In a corner of the page, unless something else needs that */
export function ReviewRating({ hidden }: { hidden: boolean }) {
  const rating = useReviewRating();
  return (
    <>
      {rating.open && !hidden && (
        <div className="fixed right-6 bottom-4 z-10">
          <RatingButton onClick={rating.open} />
        </div>
      )}
      {rating.layers}
    </>
  );
}
