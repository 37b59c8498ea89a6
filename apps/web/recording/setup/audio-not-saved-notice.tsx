import { getRecordingPreference } from "@rurove/api-client/resources/member";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";

interface AudioNotSavedNoticeProps {
  /** Whether meetings can be saved with their sound at all */
  saveRecording: boolean;
  className?: string;
}

/** Says before the meeting that nobody will be able to listen to it again. */
export function AudioNotSavedNotice({ saveRecording, className }: AudioNotSavedNoticeProps) {
  const t = useTranslations("common.live");
  const { data: preference } = useAnswer(saveRecording ? getRecordingPreference : null);
  if (!preference?.visible || preference.effective) return null;
  return (
    <p className={className}>{t(preference.locked_by ? "audioNotSavedAskAdmin" : "audioNotSavedTurnOn")}</p>
  );
}
