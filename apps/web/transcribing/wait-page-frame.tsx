import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { ReactNode } from "react";
import { MeetingTitle } from "../meeting-actions/title/meeting-title";
import type { Rename } from "../meeting-actions/title/use-rename";
import { ShareButton } from "../sharing/share-button";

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
      <header className="flex min-h-[68px] flex-none items-center justify-between gap-6 pr-4 pb-2 pl-5 max-sm:pl-4">
        <MeetingTitle title={title} rename={can_decide && rename} />
        <ShareButton sessionId={sessionId} kind="meeting" labelFrom="sm" />
      </header>
      {children}
    </div>
  );
}
