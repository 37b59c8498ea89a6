import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { ReactNode } from "react";
import type { Rename } from "../meeting-actions/title/use-rename";
import { MeetingHead } from "../minutes/meeting-head";

/** What a page gets while its meeting has no transcript yet. */
export interface WaitPageProps {
  review: MinutesReview;
  sessionId: string;
  rename: Rename;
  /** Gets the meeting as soon as there is something new to show */
  onReview: (review: MinutesReview) => void;
}

/** The head of a meeting, over whatever there is to wait for. */
export function WaitPageFrame({
  review,
  sessionId,
  rename,
  children,
}: WaitPageProps & { children: ReactNode }) {
  const { title, can_decide } = review.session;
  return (
    <div data-full-bleed="" className="flex flex-col">
      <MeetingHead sessionId={sessionId} title={title} rename={can_decide && rename} />
      {children}
    </div>
  );
}
