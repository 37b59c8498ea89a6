import { listProjects, type ProjectSummary } from "@rurove/api-client/resources/projects";
import { useEffect, useState } from "react";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { ActionDialog } from "./action-dialog";
import { DestinationField } from "./destination-field";
import type { MeetingDialogProps } from "./meeting-dialog";
import { useMeetingAction } from "./use-meeting-action";

export function MoveDialog({ row, onClose, returnFocus }: MeetingDialogProps) {
  const t = useTranslations("common.sessions");
  const { folders, hasFailed } = useOtherFolders(row.project_id);
  const [destination, setDestination] = useState("");
  const { run, isBusy, errorCode } = useMeetingAction();
  const folder = folders?.find(({ id }) => id === destination);
  const problem = errorCode ?? (hasFailed ? "folder_load_failed" : null);

  async function move() {
    if (folder && (await run({ id: row.id, action: "move", folder })) === "done") onClose();
  }

  return (
    <ActionDialog
      title={t("moveToFolder")}
      submitLabel={t("move")}
      isBusy={isBusy}
      canSubmit={folder !== undefined}
      error={problem && t("actionFailed", { code: problem })}
      onSubmit={move}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      <p className="wrap-anywhere text-ink-600">{row.title}</p>
      <DestinationField
        folders={folders ?? []}
        value={destination}
        onChange={setDestination}
        disabled={isBusy}
        isLoading={folders === null && !hasFailed}
      />
      {folders?.length === 0 && <p className="text-ink-600">{t("noFolders")}</p>}
    </ActionDialog>
  );
}

/** Where the meeting could go: asked for anew, since folders come and go. */
function useOtherFolders(folderId: string) {
  const [folders, setFolders] = useState<ProjectSummary[] | null>(null);
  const [hasFailed, setFailed] = useState(false);
  useEffect(() => {
    let isOpen = true;
    listProjects(getApiClient()).then(
      ({ projects }) => isOpen && setFolders(projects.filter(({ id }) => id !== folderId)),
      () => isOpen && setFailed(true),
    );
    return () => {
      isOpen = false;
    };
  }, [folderId]);
  return { folders, hasFailed };
}
