import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { useTranslations } from "../../messages";
import { Button, Notice } from "../../ui";
import { useDeleteFolder } from "./use-delete-folder";

interface DeleteFolderQuestionProps {
  folder: ProjectDetail;
  onClose: () => void;
}

/** On a line of its own below the folder's name, where there is room for it. */
export function DeleteFolderQuestion({ folder, onClose }: DeleteFolderQuestionProps) {
  const t = useTranslations("common.projects.deleteFolder");
  const { isBusy, error, remove } = useDeleteFolder(folder);
  return (
    <div className="mt-3">
      <Notice
        tone="warn"
        layout="row"
        actions={
          <>
            {/* Whoever pressed by mistake is out again with one key. */}
            <Button type="button" autoFocus disabled={isBusy} onClick={onClose}>
              {t("cancel")}
            </Button>
            <Button type="button" variant="danger" busy={isBusy} onClick={remove}>
              {t(isBusy ? "deleting" : "confirm")}
            </Button>
          </>
        }
      >
        <p>{t("help", { name: folder.name })}</p>
        {error && (
          <p role="alert" className="text-danger-600">
            {t(error)}
          </p>
        )}
      </Notice>
    </div>
  );
}
