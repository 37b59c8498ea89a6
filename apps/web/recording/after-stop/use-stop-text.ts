import type { StopReason } from "@rurove/desktop-contract/recording";
import { useTranslations } from "../../messages";

/** Why it ended without anybody pressing a button. */
export function useStopText(): (reason: StopReason) => string | null {
  const t = useTranslations("common.live");
  const minutes = useTranslations("common.sttMinutes");
  return (reason) => {
    switch (reason) {
      case "silence":
        return t("autoStoppedSilence");
      case "pause_timeout":
        return t("autoStoppedPause");
      case "abandoned":
        return t("autoStoppedAbandoned");
      case "quota_grace":
        return minutes("graceEnded");
      case "user":
        return null;
    }
  };
}
