import { listProjects } from "@rurove/api-client/resources/projects";
import { useState } from "react";
import { DestinationField } from "../../folder-choice/destination-field";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";
import { FormDialog } from "../../ui";
import type { MeetingDialogProps } from "../action-host";
import { useMeetingChange } from "../use-meeting-change";

export function MoveDialog({ row, onClose, returnFocus }: MeetingDialogProps) {
  const t = useTranslations("common.sessions");
  // Asked for anew each time: folders come and go.
  const { data, isPending, isError } = useAnswer(listProjects);
  const folders = data?.projects.filter(({ id }) => id !== row.project_id) ?? [];
  const [destination, setDestination] = useState("");
  const { run, isBusy, errorCode } = useMeetingChange();
  const folder = folders.find(({ id }) => id === destination);
  const isGone = data !== undefined && destination !== "" && !folder;
  const problem = isGone ? null : (errorCode ?? (isError ? "folder_load_failed" : null));

  async function move() {
    if (folder && (await run({ id: row.id, action: "move", folder }, row.title))) onClose();
  }

  return (
    <FormDialog
      title={t("moveToFolder")}
      submitLabel={t("move")}
      busy={isBusy}
      canSubmit={folder !== undefined}
      error={problem && t("actionFailed", { code: problem })}
      onSubmit={move}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      <p dir="auto" className="wrap-anywhere text-ink-600">
        {row.title}
      </p>
      <DestinationField
        folders={folders}
        value={destination}
        onChange={setDestination}
        disabled={isBusy}
        isLoading={isPending}
      />
      {data && folders.length === 0 && <p className="text-ink-600">{t("noFolders")}</p>}
    </FormDialog>
  );
}
