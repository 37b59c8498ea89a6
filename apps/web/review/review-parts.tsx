import type { ReactNode } from "react";
import { ApprovalDialogs } from "./approval/approval-dialogs";
import { ApprovalProvider } from "./approval/approval-provider";
import { EditingProvider } from "./editing/editing-provider";
import { OutputProvider } from "./output/output-provider";
import { ReadingProvider } from "./reading/reading-provider";
import { SendingProvider } from "./sending/sending-provider";
import { SharingProvider } from "./sharing/sharing-provider";
import { LeaveQuestion } from "./unfinished-work";
import { ReviewContext, type ReviewedMeeting } from "./use-review";
import { standingOf } from "./versions/standing";

interface ReviewPartsProps extends Omit<ReviewedMeeting, "standing" | "isApproved"> {
  children: ReactNode;
}

/**
 * What can be done on the page, whatever its layout. Each part holds its own state and shows its own dialogs; the parts
 * further in may use those around them.
 */
export function ReviewParts({ children, ...meeting }: ReviewPartsProps) {
  const { review, minutes } = meeting;
  return (
    <ReviewContext
      value={{ ...meeting, standing: standingOf(review), isApproved: minutes.status === "approved" }}
    >
      <OutputProvider>
        <SendingProvider>
          <SharingProvider>
            <EditingProvider>
              <ApprovalProvider>
                <ReadingProvider>{children}</ReadingProvider>
                <ApprovalDialogs />
                <LeaveQuestion />
              </ApprovalProvider>
            </EditingProvider>
          </SharingProvider>
        </SendingProvider>
      </OutputProvider>
    </ReviewContext>
  );
}
