import type { AppLocale } from "../lib/locales";
import { helpArticlePath } from "../lib/paths";

/** The sections of the article about missing sound, with the codes of the faults that each explains. */
const SECTIONS = {
  "system-audio": ["system_audio_missing"],
  "source-disconnected": ["source_ended", "source_mute", "display_ended"],
  "microphone-device": ["mic_ended", "mic_not_found", "mic_device_missing"],
  "browser-audio": ["audio_suspended"],
  "save-transcript": ["transcript_save_failed", "transcript_buffer_full"],
  "connection-recovery": [
    "recording_lease_expired",
    "recording_lease_reconnecting",
    "recording_server_unreachable",
    "service_unreachable",
    "recognition_reconnecting",
    "recognition_interrupted",
    "recording_interrupted",
  ],
  "permissions-and-cancel": ["capture_stopped", "permission"],
  "other-recording": ["recording_other_active", "recording_control_conflict"],
  "microphone-permission": ["mic_blocked"],
  "microphone-busy": ["mic_busy"],
};

const SECTION_BY_CODE = new Map(
  Object.entries(SECTIONS).flatMap(([section, codes]) => codes.map((code) => [code, section] as const)),
);

/** Where the help explains the text of a live error; null where it has nothing to add. */
export function helpPathForLiveError(locale: AppLocale, messageKey: string): string | null {
  const [, code] = /^live\.(?:lifecycle|audioGuide)\.errors\.(\w+)$/.exec(messageKey) ?? [];
  const section = code && SECTION_BY_CODE.get(code);
  return section ? helpArticlePath(locale, "no-audio", section) : null;
}
