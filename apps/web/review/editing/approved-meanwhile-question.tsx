import { useTranslations } from "../../messages";
import { QuestionDialog } from "../question-dialog";
import { useIsMe } from "./use-is-me";

export interface ApprovedMeanwhile {
  name: string | null;
  version: number;
  answer: (agrees: boolean) => void;
}

/** Saving would take back an approval that the member knows nothing of. */
export function ApprovedMeanwhileQuestion({ name, version, answer }: ApprovedMeanwhile) {
  const t = useTranslations("common.review");
  const isMe = useIsMe();
  const who = name ? t("conflict.named", { name }) : t("conflict.somebody");
  return (
    <QuestionDialog
      title={t("phone.saveRevision.title")}
      warning={t("phone.saveRevision.warning")}
      cancelLabel={t("editBar.keepEditing")}
      confirmLabel={t("phone.saveRevision.confirm")}
      onConfirm={() => answer(true)}
      onClose={() => answer(false)}
    >
      <p className="mb-2">
        {isMe(name)
          ? t("conflict.approvedMine", { version })
          : t("conflict.approved", { name: who, version })}
      </p>
      <p className="text-pretty">{t("phone.saveRevision.body")}</p>
    </QuestionDialog>
  );
}
