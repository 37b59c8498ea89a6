import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { useTranslations } from "../../messages";
import { AlertDialog, DialogActions, Notice } from "../../ui";

interface RegenerateDialogProps {
  review: MinutesReview;
  creditLine: string | null;
  onConfirm: () => void;
  onClose: () => void;
}

/** What a new draft costs, and what of the present one it ends. */
export function RegenerateDialog({ review, creditLine, onConfirm, onClose }: RegenerateDialogProps) {
  const { minutes, versions, generation, transcript_edit } = review;
  const t = useTranslations("common.review");
  const approved = transcript_edit.enabled && versions.find(({ status }) => status === "approved");
  return (
    <AlertDialog
      title={t("regenerate.confirmTitle")}
      closeLabel={t("preview.cancel")}
      onClose={onClose}
      footer={
        <DialogActions
          cancelLabel={t("preview.cancel")}
          onCancel={onClose}
          confirmLabel={t("regenerate.submit")}
          onConfirm={onConfirm}
          autoFocus="confirm"
        />
      }
    >
      <div className="phrase flex flex-col gap-3">
        <p>{t("regenerate.confirmBody", { after: Math.max(0, generation.remaining - 1) })}</p>
        {creditLine && <p>{creditLine}</p>}
        {minutes && minutes.source !== "ai" && <Notice tone="warn">{t("regenerate.editedWarning")}</Notice>}
        {approved && <p>{t("regenerate.approvedStays", { version: approved.version })}</p>}
      </div>
    </AlertDialog>
  );
}
