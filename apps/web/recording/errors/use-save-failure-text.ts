import { useSelected } from "../../lib/store";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { useDesktopAuth } from "../../service/desktop-auth-provider";
import { leaveFormOf } from "../leaving/leave-forms";
import type { LiveRecorder } from "../recorder/create-live-recorder";
import { useLiveErrorText } from "./use-live-error-text";

/** Why the stop came to nothing, if it did. */
export function useSaveFailureText({ state }: LiveRecorder): string | null {
  const t = useTranslations("common.live");
  const auth = useTranslations("common.auth");
  const { hasExpired } = useDesktopAuth();
  const errorText = useLiveErrorText();
  const failure = useSelected(state, ({ saveFailure }) => saveFailure);
  const isKept = useSelected(state, (now) => leaveFormOf(now) === "transcript-failed-later");
  const here = t(useIsPhone() ? "lifecycle.outage.hereOnPhone" : "lifecycle.outage.here");
  if (!failure) return null;
  const transcriptText = isKept ? t("saveFailedKept", { here }) : t("saveFailed");
  const text = failure.of === "audio" ? t("audioSaveFailed") : transcriptText;
  if (hasExpired) return `${auth("pendingExpired")} ${text}`;
  if (failure.of === "audio" || !failure.code) return text;
  return errorText.lifecycle(failure.code) ?? `${text} (${failure.code})`;
}
