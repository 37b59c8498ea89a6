import { MeetingTitle } from "../meeting-actions/title/meeting-title";
import type { Rename } from "../meeting-actions/title/use-rename";
import { MeetingShareButton } from "../sharing/share-button";

interface MeetingHeadProps {
  sessionId: string;
  title: string;
  /** Without it the member may not change the title. */
  rename?: Rename | false;
}

/** Over everything that a meeting without minutes has to show; it stands where their head will be. */
export const MeetingHead = ({ sessionId, title, rename }: MeetingHeadProps) => (
  <header className="flex min-h-[68px] flex-none items-center justify-between gap-6 pr-4 pb-2 pl-5 max-sm:min-h-0 max-sm:gap-1 max-sm:pr-1.5 max-sm:pb-1 max-sm:pl-4">
    <MeetingTitle title={title} rename={rename} />
    <MeetingShareButton sessionId={sessionId} title={title} />
  </header>
);
