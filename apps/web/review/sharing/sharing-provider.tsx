import { createContext, type ReactNode } from "react";
import { useRequiredContext } from "../../lib/use-required-context";
import { ShareDialog } from "../../sharing/share-dialog";
import { type Share, useShare } from "../../sharing/use-share";
import { useReview } from "../use-review";

const SharingContext = createContext<Share | null>(null);
/** Who else may see the meeting, for every button that leads there */
export const useSharing = () => useRequiredContext(SharingContext, "the review page");

export function SharingProvider({ children }: { children: ReactNode }) {
  const { review } = useReview();
  const share = useShare(review.session.id, "meeting", review.session.title);
  return (
    <SharingContext value={share}>
      {children}
      <ShareDialog share={share} />
    </SharingContext>
  );
}
