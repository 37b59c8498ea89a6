import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { useTranslations } from "../../messages";
import { AskingSheet } from "./asking-sheet";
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
    <AskingSheet
      title={t("action")}
      confirmLabel={t(isBusy ? "deleting" : "confirm")}
      cancelLabel={t("cancel")}
      isBusy={isBusy}
      error={error && t(error)}
      onConfirm={remove}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      <p className="phrase">{t("help", { name: folder.name })}</p>
    </AskingSheet>
  );
}
