import { useTranslations } from "../../messages";
import { NotHereYetDialog } from "../../ui/display/not-here-yet";
import type { IssueTrackerSendModalProps } from "../send-modal-props";

export function IssueTrackerSendModal({ onClose, returnFocus }: IssueTrackerSendModalProps) {
  const t = useTranslations("connectors.execution");
  return <NotHereYetDialog title={t("title")} onClose={onClose} returnFocus={returnFocus} />;
}
