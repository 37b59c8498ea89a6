import { deleteSession } from "@rurove/api-client/resources/sessions";
import { useTranslations } from "../../messages";
import { ActionDialog } from "./action-dialog";
import type { MeetingDialogProps } from "./meeting-dialog";
import { useMeetingAction } from "./use-meeting-action";

export function DeleteDialog({ row, onClose, returnFocus }: MeetingDialogProps) {
  const t = useTranslations("common.sessions");
  const { run, isBusy, errorCode } = useMeetingAction();

  async function remove() {
    const outcome = await run((client) => deleteSession(client, row.id), { id: row.id, action: "delete" });
    if (outcome === "done") onClose();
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
