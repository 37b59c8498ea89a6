import { getRecordingState } from "@rurove/api-client/resources/recording";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";
import { Notice } from "../../ui";

/** Something may have been said that no words are there for. */
export function MissingWords({ sessionId }: { sessionId: string }) {
  const t = useTranslations("common.live.lifecycle");
  const { data: recording } = useAnswer(getRecordingState, sessionId);
  if (!recording?.transcript_incomplete) return null;
  return (
    <div className="flex-none *:rounded-none">
      <Notice tone="warn">{t("incomplete")}</Notice>
    </div>
  );
}
