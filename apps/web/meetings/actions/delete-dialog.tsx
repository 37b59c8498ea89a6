import { useTranslations } from "../../messages";
import { ActionDialog } from "./action-dialog";
import type { MeetingDialogProps } from "./meeting-dialog";
import { useMeetingAction } from "./use-meeting-action";

export function DeleteDialog({ row, onClose, returnFocus }: MeetingDialogProps) {
  const t = useTranslations("common.sessions");
  const { run, isBusy, errorCode } = useMeetingAction();

  async function remove() {
    if ((await run({ id: row.id, action: "delete" })) === "done") onClose();
  }

  return (
    <ActionDialog
      title={t("delete")}
      submitLabel={t("delete")}
      tone="danger"
      isBusy={isBusy}
      error={errorCode && t("actionFailed", { code: errorCode })}
      onSubmit={remove}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      <p className="phrase">{t("deleteConfirm", { title: row.title })}</p>
    </ActionDialog>
  );
}
