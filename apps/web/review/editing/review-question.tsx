import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { QuestionDialog } from "../question-dialog";

/** What is asked before corrections are lost, or before approved minutes become a draft again. */
export type Question = "discard" | "discardForRegeneration" | "revise" | "saveRevision";

interface ReviewQuestionProps {
  question: Question;
  /** What is being corrected has been approved. */
  approved: boolean;
  busy: boolean;
  onYes: () => void;
  onNo: () => void;
}

export function ReviewQuestion({ question, approved, busy, onYes, onNo }: ReviewQuestionProps) {
  const t = useTranslations("common.review");
  const isPhone = useIsPhone();
  const answers = { busy, onConfirm: onYes, onClose: onNo };
  switch (question) {
    case "discard":
    case "discardForRegeneration":
      return (
        <QuestionDialog
          title={t("editBar.discardTitle")}
          cancelLabel={t("editBar.keepEditing")}
          confirmLabel={t("editBar.discard")}
          tone="danger"
          {...answers}
        >
          {isPhone
            ? t("phone.discardBody")
            : t(approved ? "editBar.discardBodyApproved" : "editBar.discardBody")}
        </QuestionDialog>
      );
    case "revise":
      return (
        <QuestionDialog
          title={t("regenerateRevision.title")}
          warning={t("regenerateRevision.warning")}
          cancelLabel={t("preview.cancel")}
          confirmLabel={t("regenerateRevision.confirm")}
          busyLabel={t("saving")}
          {...answers}
        >
          {t("regenerateRevision.body")}
        </QuestionDialog>
      );
    case "saveRevision":
      return (
        <QuestionDialog
          title={t("phone.saveRevision.title")}
          warning={t("phone.saveRevision.warning")}
          cancelLabel={t("preview.cancel")}
          confirmLabel={t("phone.saveRevision.confirm")}
          focus="confirm"
          {...answers}
        >
          <p className="text-pretty">{t("phone.saveRevision.body")}</p>
        </QuestionDialog>
      );
  }
}
