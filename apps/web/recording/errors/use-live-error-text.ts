import { MEETING_CONTEXT_MAX_LENGTH } from "@rurove/api-client/resources/sessions";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { INCIDENT_CODE } from "../../service/refusal";

const isWindows = () => navigator.userAgent.includes("Windows");

/** Errors of a recording in words. One without words of its own is named, for those who ask for help with it. */
export function useLiveErrorText() {
  const t = useTranslations("common.live");
  const incident = useTranslations("common.incident");
  const background = useTranslations("common.meetingBackground");
  const isPhone = useIsPhone();
  // The usual text leads through the settings of Windows.
  const isElsewhere = isPhone || !isWindows();

  const known = (code: string, group: "lifecycle.errors" | "audioGuide.errors"): string | null => {
    if (code === "mic_blocked" && isElsewhere) return t("phone.micBlocked");
    const key = `${group}.${code}`;
    return t.has(key) ? t(key) : null;
  };
  return {
    /** Null where only a general sentence would do */
    lifecycle: (code: string) => known(code, "lifecycle.errors"),
    start(code: string): string {
      if (code === INCIDENT_CODE) return incident("blocked");
      if (code === "background_too_long")
        return background("tooLongStart", { max: MEETING_CONTEXT_MAX_LENGTH });
      return known(code, "lifecycle.errors") ?? t("startError", { code });
    },
    recording(code: string): string {
      if (code === INCIDENT_CODE) return incident("blocked");
      return known(code, "lifecycle.errors") ?? t("recordError", { code });
    },
    /** What `start` and `recording` say, by its name in the catalogs: so the help finds it. */
    nameOf(code: string, general: "startError" | "recordError"): string {
      if (code === INCIDENT_CODE) return "common.incident.blocked";
      if (code === "background_too_long") return "common.meetingBackground.tooLongStart";
      const key = `lifecycle.errors.${code}`;
      return `common.live.${t.has(key) ? key : general}`;
    },
    /** Why a source could not be connected */
    capture: (code: string) =>
      known(captureKeyOf(code), "audioGuide.errors") ?? t("audioGuide.errors.permission"),
  };
}

/** Before the start it doesn't matter which of the sources has ended. */
export const captureKeyOf = (code: string): string =>
  code === "display_ended" || code === "mic_ended" ? "source_ended" : code;
