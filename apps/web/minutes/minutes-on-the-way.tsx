import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { ReactNode } from "react";
import type { Rename } from "../meeting-actions/title/use-rename";
import { PostStopMinutesPage, type TranscriptPaneLock } from "./creation/post-stop-minutes-page";
import { MinutesGeneratingPage } from "./wait/minutes-generating-page";
import { MinutesMissingPage } from "./wait/minutes-missing-page";

interface MinutesOnTheWayProps {
  review: MinutesReview;
  rename: Rename;
  onReview: (review: MinutesReview) => void;
  /** Draws what was said, for the sheet beside. */
  transcript: (lock: TranscriptPaneLock) => ReactNode;
}

/** A meeting whose minutes are still to be asked for, are being drafted, or could not be made. */
export function MinutesOnTheWay({ review, rename, onReview, transcript }: MinutesOnTheWayProps) {
  const { id: sessionId, status } = review.session;
  const page = { review, sessionId, onReview };
  if (review.generation.state === "running")
    return (
      <MinutesGeneratingPage
        key={review.generation.started_at}
        {...page}
        transcript={transcript("generating")}
      />
    );
  if (status === "stopped" || status === "ready")
    return <PostStopMinutesPage {...page} rename={rename} transcript={transcript} />;
  return <MinutesMissingPage {...page} />;
}
