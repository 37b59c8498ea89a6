import { useTranslations } from "../../messages";
import { FormDialog } from "../../ui";
import type { MeetingDialogProps } from "../action-host";
import { useMeetingChange } from "../use-meeting-change";

export function DeleteDialog({ row, onClose, returnFocus }: MeetingDialogProps) {
  const t = useTranslations("common.sessions");
  const { run, isBusy, errorCode } = useMeetingChange();

  async function remove() {
    if (await run({ id: row.id, action: "delete" }, row.title)) onClose();
  }

  return (
    <FormDialog
      title={t("delete")}
      submitLabel={t("delete")}
      tone="danger"
      busy={isBusy}
      error={errorCode && t("actionFailed", { code: errorCode })}
      onSubmit={remove}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      <p className="phrase">{t("deleteConfirm", { title: row.title })}</p>
    </FormDialog>
  );
}
