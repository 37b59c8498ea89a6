import { useSelected } from "../../../lib/store";
import { useTranslations } from "../../../messages";
import type { LiveRecorder } from "../recorder/create-live-recorder";

/** Why the stop came to nothing, if it did. */
export function useSaveFailureText({ state }: LiveRecorder): string | null {
  const t = useTranslations("common.live");
  const failure = useSelected(state, ({ saveFailure }) => saveFailure);
  if (!failure) return null;
  if (failure.of === "audio") return t("audioSaveFailed");
  return failure.code ? `${t("saveFailed")} (${failure.code})` : t("saveFailed");
}
