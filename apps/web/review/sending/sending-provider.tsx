import { createContext, type ReactNode, useState } from "react";
import { SendDialog } from "../../delivery/send-dialog";
import { useRequiredContext } from "../../lib/use-required-context";
import { useReview } from "../use-review";

interface Sending {
  /** Asks where the minutes go. */
  open: () => void;
}

const SendingContext = createContext<Sending | null>(null);
/** The way of approved minutes to other programs, for every button that begins it */
export const useSending = () => useRequiredContext(SendingContext, "the review page");

export function SendingProvider({ children }: { children: ReactNode }) {
  const { review, minutes, focus, standing, isApproved } = useReview();
  const [isOpen, setOpen] = useState(focus.externalTools && standing.isLatest && isApproved);
  return (
    <SendingContext value={{ open: () => setOpen(true) }}>
      {children}
      {isOpen && (
        <SendDialog sessionId={review.session.id} version={minutes.version} onClose={() => setOpen(false)} />
      )}
    </SendingContext>
  );
}
