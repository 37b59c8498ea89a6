import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { useDesktopAuth } from "../../service/desktop-auth-provider";
import type { LiveRecorder } from "../recorder/create-live-recorder";
import { useLiveErrorText } from "./use-live-error-text";

/** Why the stop came to nothing, if it did. */
export function useSaveFailureText({ state }: LiveRecorder): string | null {
  const t = useTranslations("common.live");
  const auth = useTranslations("common.auth");
  const { hasExpired } = useDesktopAuth();
  const errorText = useLiveErrorText();
  const failure = useSelected(state, ({ saveFailure }) => saveFailure);
  if (!failure) return null;
  const text = t(failure.of === "audio" ? "audioSaveFailed" : "saveFailed");
  if (hasExpired) return `${auth("pendingExpired")} ${text}`;
  if (failure.of === "audio" || !failure.code) return text;
  return errorText.lifecycle(failure.code) ?? `${text} (${failure.code})`;
}
