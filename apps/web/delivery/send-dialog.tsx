import { useTranslations } from "../messages";
import { NotHereYetDialog } from "../ui/display/not-here-yet";

interface SendDialogProps {
  sessionId: string;
  /** Of the approved minutes */
  version: number;
  onClose: () => void;
}

/** Holds the place of the question where minutes and their items go, for every page that asks it. */
export function SendDialog({ onClose }: SendDialogProps) {
  const t = useTranslations("connectors.sendTo");
  return <NotHereYetDialog title={t("menu")} onClose={onClose} />;
}
