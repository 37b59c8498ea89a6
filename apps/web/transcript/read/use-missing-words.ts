import { findUnkeptSince } from "../../kept-here/unkept-since";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";

/**
 * What the words of a meeting may lack; null: nothing, as far as anybody knows; undefined: that is still being looked
 * for. `isIncomplete`: so the service says.
 */
export function useMissingWords(sessionId: string, isIncomplete = false): string | null | undefined {
  const t = useTranslations("common.live.lifecycle");
  const { data: sinceMs } = useAnswer(findUnkeptSince, sessionId);
  if (sinceMs === undefined) return undefined;
  if (sinceMs !== null) return t("incompleteSince", { time: formatRecordingTime(sinceMs) });
  return isIncomplete ? t("incomplete") : null;
}
