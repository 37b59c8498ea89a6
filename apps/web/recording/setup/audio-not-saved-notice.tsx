import { getRecordingPreference, type RecordingPreference } from "@rurove/api-client/resources/member";
import { useEffect, useState } from "react";
import { RECORDING_PREFERENCE_CHANGED_EVENT } from "../../lib/settings-events";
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
  const { data } = useAnswer(saveRecording ? getRecordingPreference : null);
  const [changed, setChanged] = useState<RecordingPreference | null>(null);
  useEffect(() => {
    const onChange = (event: Event) => setChanged((event as CustomEvent<RecordingPreference>).detail);
    window.addEventListener(RECORDING_PREFERENCE_CHANGED_EVENT, onChange);
    return () => window.removeEventListener(RECORDING_PREFERENCE_CHANGED_EVENT, onChange);
  }, []);

  const preference = changed ?? data;
  if (!saveRecording || !preference?.visible || preference.effective) return null;
  return (
    <p className={className}>{t(preference.locked_by ? "audioNotSavedAskAdmin" : "audioNotSavedTurnOn")}</p>
  );
}
