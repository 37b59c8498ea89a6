import { useState } from "react";
import { useTranslations } from "../../messages";
import { FormField, TextInput } from "../../ui";
import { ActionDialog } from "./action-dialog";
import type { MeetingDialogProps } from "./meeting-dialog";
import { useMeetingAction } from "./use-meeting-action";

export const MEETING_TITLE_MAX_LENGTH = 500;

export function RenameDialog({ row, onClose, returnFocus }: MeetingDialogProps) {
  const t = useTranslations("common.sessions");
  const [draft, setDraft] = useState(row.title);
  const { run, isBusy, errorCode } = useMeetingAction();
  const title = draft.trim();

  async function rename() {
    if ((await run({ id: row.id, action: "rename", title })) === "done") onClose();
  }

  return (
    <ActionDialog
      title={t("rename")}
      submitLabel={t("save")}
      sheetOnPhone={false}
      isBusy={isBusy}
      canSubmit={title !== ""}
      error={errorCode && t("actionFailed", { code: errorCode })}
      onSubmit={rename}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      <FormField label={t("meetingTitle")}>
        <TextInput
          data-autofocus
          value={draft}
          maxLength={MEETING_TITLE_MAX_LENGTH}
          disabled={isBusy}
          onFocus={(event) => event.target.select()}
          onChange={(event) => setDraft(event.target.value)}
        />
      </FormField>
    </ActionDialog>
  );
}
