import type { Translated } from "../catalog";
import type { desktopOverlayJa } from "../ja/desktop-overlay";

const micBlocked =
  "Microphone access is blocked. Allow RUROVE in Windows Settings (Privacy & security → Microphone) or, on a Mac, in System Settings (Privacy & Security → Microphone), then try again.";

export const desktopOverlayEn = {
  common: {
    live: {
      noSystemAudio:
        "PC audio can't be captured on this computer. RUROVE switches automatically to “In-person meeting”, which records through the microphone.",
      lifecycle: {
        errors: {
          audio_suspended: "Audio processing stopped. Keep RUROVE open and resume.",
          system_audio_missing:
            "PC audio can’t be recorded. Try again, or choose “In-person meeting” to record through the microphone only.",
          source_ended: "PC audio or the microphone was disconnected. Check it, then click “Resume”.",
          display_ended: "PC audio was disconnected. Click “Resume” to connect it again.",
          mic_blocked: micBlocked,
        },
      },
      audioGuide: {
        next: "Choose one, then click “{begin}”.",
        errors: {
          audio_suspended: "Audio was interrupted. Please reconnect.",
          mic_blocked: micBlocked,
          system_audio_missing:
            "PC audio could not be captured. Please connect again. On a Mac, first allow RUROVE in System Settings (Privacy & Security → Screen & System Audio Recording → System Audio Recording Only).",
          permission: "Audio could not be connected. Allow the microphone and try again.",
        },
      },
      phone: {
        micBlocked: micBlocked,
      },
    },
    fileImport: {
      keepOpen: "Keep RUROVE open until it finishes. You can work on other screens in the meantime.",
    },
  },
  desktop: {
    downloadNotice: {
      saved: "File saved",
      open: "Open",
      reveal: "Show in folder",
      close: "Close",
      failed: "The file could not be saved",
      failedInterrupted: "Check the free space and write permission of the destination, then try again.",
      failedRefused: "Try again.",
      missing: "The file was not found",
      missingMore: "It may have been moved or deleted. Save it again if you need it.",
    },
    updateReminder: {
      title: "A new version is ready",
      body: "Restart RUROVE to switch to the new version.",
      restart: "Restart to Update",
      later: "Later",
      short: "Update",
      askTitle: "Restart RUROVE?",
      askBody: "RUROVE will close and reopen on the new version.",
      confirm: "Restart",
      cancel: "Cancel",
      close: "Close",
      downloadTitle: "A new version is available",
      downloadBody:
        "Finish your recording and close RUROVE first, then install the new version from the download page.",
      download: "Open Download Page",
    },
  },
} as const satisfies Translated<typeof desktopOverlayJa>;
