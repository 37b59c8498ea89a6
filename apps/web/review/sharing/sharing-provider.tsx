import { createContext, type ReactNode, useState } from "react";
import { useRequiredContext } from "../../lib/use-required-context";
import { ShareDialog } from "../../sharing/share-dialog";
import { useReview } from "../use-review";

interface Sharing {
  /** Asks who else may see the meeting. */
  open: () => void;
}

const SharingContext = createContext<Sharing | null>(null);
/** Who else may see the meeting, for every button that leads there */
export const useSharing = () => useRequiredContext(SharingContext, "the review page");

export function SharingProvider({ children }: { children: ReactNode }) {
  const { review } = useReview();
  const [isOpen, setOpen] = useState(false);
  return (
    <SharingContext value={{ open: () => setOpen(true) }}>
      {children}
      {isOpen && <ShareDialog sessionId={review.session.id} kind="meeting" onClose={() => setOpen(false)} />}
    </SharingContext>
  );
}
