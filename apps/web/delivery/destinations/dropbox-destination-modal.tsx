import { useTranslations } from "../../messages";
import { NotHereYetDialog } from "../../ui/display/not-here-yet";
import type { DestinationModalProps } from "../send-modal-props";

export function DropboxDestinationModal({ onClose, returnFocus }: DestinationModalProps) {
  const t = useTranslations("connectors.sendTo.dropboxModal");
  return <NotHereYetDialog title={t("title")} onClose={onClose} returnFocus={returnFocus} />;
}
