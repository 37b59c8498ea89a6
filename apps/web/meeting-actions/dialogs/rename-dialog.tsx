import { MEETING_TITLE_MAX_LENGTH } from "@rurove/api-client/resources/sessions";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { FormDialog, FormField, TextInput } from "../../ui";
import { useMeetingChange } from "../use-meeting-change";
import type { MeetingDialogProps } from "./meeting-dialog";

export function RenameDialog({ row, onClose, returnFocus }: MeetingDialogProps) {
  const t = useTranslations("common.sessions");
  const [draft, setDraft] = useState(row.title);
  const { run, isBusy, errorCode } = useMeetingChange();
  const title = draft.trim();

  async function rename() {
    if ((await run({ id: row.id, action: "rename", title }, row.title)) === "done") onClose();
  }

  return (
    <FormDialog
      title={t("rename")}
      submitLabel={t("save")}
      sheetOnPhone={false}
      busy={isBusy}
      canSubmit={title !== ""}
      error={errorCode && t("actionFailed", { code: errorCode })}
      onSubmit={rename}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      <FormField label={t("meetingTitle")}>
        <TextInput
          data-autofocus
          dir="auto"
          value={draft}
          maxLength={MEETING_TITLE_MAX_LENGTH}
          disabled={isBusy}
          onFocus={(event) => event.target.select()}
          onChange={(event) => setDraft(event.target.value)}
        />
      </FormField>
    </FormDialog>
  );
}
