import type { TrashRow } from "@rurove/api-client/resources/sessions";
import { useTranslations } from "../../messages";
import { Notice } from "../../ui";
import { ActionDialog } from "../actions/action-dialog";

interface RestoreDialogProps {
  row: TrashRow;
  isBusy: boolean;
  error: string | null;
  onRestore: () => void;
  onClose: () => void;
}

export function RestoreDialog({ row, isBusy, error, onRestore, onClose }: RestoreDialogProps) {
  const t = useTranslations("common.sessions");
  return (
    <ActionDialog
      title={t("restore")}
      submitLabel={t("restore")}
      isBusy={isBusy}
      error={error}
      onSubmit={onRestore}
      onClose={onClose}
    >
      <p className="phrase">{t("restoreConfirm", { title: row.title })}</p>
      <Notice tone="warn">{t("restoreAudioWarning")}</Notice>
    </ActionDialog>
  );
}
