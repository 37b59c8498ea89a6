import { useTranslations } from "../../messages";
import type { MeetingDialogProps } from "../action-host";
import { TitleDialog } from "../title/title-dialog";
import { useMeetingChange } from "../use-meeting-change";

export function RenameDialog({ row, ...dialog }: MeetingDialogProps) {
  const t = useTranslations("common.sessions");
  const { run, errorCode } = useMeetingChange();
  return (
    <TitleDialog
      {...dialog}
      heading={t("rename")}
      label={t("meetingTitle")}
      submitLabel={t("save")}
      title={row.title}
      error={errorCode && t("actionFailed", { code: errorCode })}
      onSave={(title) => run({ id: row.id, action: "rename", title }, row.title)}
    />
  );
}
