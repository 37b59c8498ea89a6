import { createContext, type ReactNode, useState } from "react";
import { useRequiredContext } from "../../lib/use-required-context";
import { useTranslations } from "../../messages";
import { NotHereYetDialog } from "../../ui/display/not-here-yet";
import { useReview } from "../use-review";

interface Sending {
  /** Asks where the minutes go. */
  open: () => void;
}

const SendingContext = createContext<Sending | null>(null);
/** The way of approved minutes to other programs, for every button that begins it */
export const useSending = () => useRequiredContext(SendingContext, "the review page");

export function SendingProvider({ children }: { children: ReactNode }) {
  const t = useTranslations("connectors.sendTo");
  const { focus, standing, isApproved } = useReview();
  const [isOpen, setOpen] = useState(focus.externalTools && standing.isLatest && isApproved);
  return (
    <SendingContext value={{ open: () => setOpen(true) }}>
      {children}
      {isOpen && <NotHereYetDialog title={t("menu")} onClose={() => setOpen(false)} />}
    </SendingContext>
  );
}
