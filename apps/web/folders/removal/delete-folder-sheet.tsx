import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { useTranslations } from "../../messages";
import { ConfirmDialog } from "../../ui";
import { useDeleteFolder } from "./use-delete-folder";

interface DeleteFolderSheetProps {
  folder: ProjectDetail;
  onClose: () => void;
  returnFocus: HTMLElement | null;
}

export function DeleteFolderSheet({ folder, onClose, returnFocus }: DeleteFolderSheetProps) {
  const t = useTranslations("common.projects.deleteFolder");
  const { isBusy, error, remove } = useDeleteFolder(folder);
  return (
    <ConfirmDialog
      sheet
      title={t("action")}
      confirmLabel={t("confirm")}
      busyLabel={t("deleting")}
      busy={isBusy}
      error={error && t(error)}
      onConfirm={remove}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      {t("help", { name: folder.name })}
    </ConfirmDialog>
  );
}
