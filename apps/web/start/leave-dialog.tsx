import { useEffect } from "react";
import { useTranslations } from "../messages";
import { closeLeavePrompt, useLeavePrompt } from "../navigation/leaving/ask-consent";
import { AlertDialog, Button, ConfirmDialog } from "../ui";

/** Shows what is asked, or told, before the page is left. */
export function LeaveDialog() {
  const t = useTranslations("common.adminInteraction");
  const app = useTranslations("common.app");
  const reasons = useTranslations("settings.navigation");
  const prompt = useLeavePrompt();
  useEffect(() => () => closeLeavePrompt(), []);

  if (!prompt) return null;
  const stay = () => prompt.answer(false);
  if (prompt.hasChoice) {
    return (
      <ConfirmDialog
        title={t("discardTitle")}
        confirmLabel={t("discardConfirm")}
        cancelLabel={t("discardKeep")}
        onClose={stay}
        onConfirm={() => prompt.answer(true)}
      >
        <p>{reasons(prompt.words)}</p>
      </ConfirmDialog>
    );
  }
  const footer = (
    <Button size="lg" data-autofocus onClick={stay}>
      {t("close")}
    </Button>
  );
  return (
    <AlertDialog title={app("name")} closeLabel={t("close")} onClose={stay} footer={footer}>
      <p className="phrase text-ink-600">{reasons(prompt.words)}</p>
    </AlertDialog>
  );
}
