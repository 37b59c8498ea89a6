import { createContext, type ReactNode, useState } from "react";
import { useRequiredContext } from "../../lib/use-required-context";
import { useTranslations } from "../../messages";
import { NotHereYetDialog } from "../../ui/display/not-here-yet";

interface Sharing {
  /** Asks who else may see the meeting. */
  open: () => void;
}

const SharingContext = createContext<Sharing | null>(null);
/** Who else may see the meeting, for every button that leads there */
export const useSharing = () => useRequiredContext(SharingContext, "the review page");

export function SharingProvider({ children }: { children: ReactNode }) {
  const t = useTranslations("common.sharing");
  const [isOpen, setOpen] = useState(false);
  return (
    <SharingContext value={{ open: () => setOpen(true) }}>
      {children}
      {isOpen && <NotHereYetDialog title={t("share")} onClose={() => setOpen(false)} />}
    </SharingContext>
  );
}
