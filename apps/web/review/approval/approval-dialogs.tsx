import { CheckIcon } from "../../icons";
import { useMeetingFailure } from "../../meeting-actions/use-meeting-failure";
import { useTranslations } from "../../messages";
import { Button, Modal } from "../../ui";
import { useOutput } from "../output/output-provider";
import { QuestionDialog } from "../question-dialog";
import { useSending } from "../sending/sending-provider";
import { useReview } from "../use-review";
import { useApproval } from "./approval-provider";

/** Asks whether the minutes are to be approved, and says what can be done with them afterwards. */
export function ApprovalDialogs() {
  const t = useTranslations("common.review");
  const failureOf = useMeetingFailure();
  const sendTo = useTranslations("connectors.sendTo");
  const approval = useApproval();
  const output = useOutput();
  const sending = useSending();
  const { version, stale_edits: edits, cut_evidence: cuts } = useReview().minutes;
  const { step, errorCode } = approval;
  if (step === null) return null;

  if (step === "done") {
    const then = (action: () => void) => () => {
      approval.close();
      action();
    };
    return (
      <Modal
        size="small"
        title={
          <span className="flex items-center gap-2">
            <CheckIcon className="text-ok-600" />
            {t("approveSuccessTitle")}
          </span>
        }
        closeLabel={t("document.close")}
        onClose={approval.close}
        footer={
          <div className="flex flex-wrap justify-end gap-2">
            <Button type="button" variant="ghost" size="lg" onClick={approval.close}>
              {t("document.close")}
            </Button>
            <Button type="button" size="lg" onClick={then(output.openPreview)}>
              {t("document.preview")}
            </Button>
            <Button type="button" variant="primary" size="lg" data-autofocus onClick={then(sending.open)}>
              {sendTo("chooseDestination")}
            </Button>
          </div>
        }
      >
        <p className="phrase">{t("approveSuccessMessage", { version })}</p>
      </Modal>
    );
  }
  const isMissingSomething = edits > 0 || cuts > 0;
  return (
    <QuestionDialog
      title={t("approveTitle")}
      cancelLabel={t("preview.cancel")}
      confirmLabel={t(isMissingSomething ? "staleDraft.approveAnyway" : "approve")}
      busy={approval.isBusy}
      busyLabel={t("approving")}
      focus={isMissingSomething ? "cancel" : "confirm"}
      warning={
        isMissingSomething && (
          <>
            {edits > 0 && <p>{t("staleDraft.approveEdits", { count: edits })}</p>}
            {cuts > 0 && <p>{t("staleDraft.approveCutEvidence", { count: cuts })}</p>}
            <p>{t("staleDraft.approveAdvice")}</p>
          </>
        )
      }
      error={errorCode && failureOf(errorCode, `${t("preview.confirmError")} (${errorCode})`)}
      onConfirm={approval.confirm}
      onClose={approval.close}
    >
      {t("approveConfirmBody", { version })}
    </QuestionDialog>
  );
}
