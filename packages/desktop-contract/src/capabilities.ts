import { among, type Guarded, isBoolean, recordOf } from "./record";

/** What the shell can do on this computer. */
export const isDesktopCapabilities = recordOf(
  {
    platform: among(["win32", "darwin", "linux"]),
    systemAudio: among(["available", "needs-permission", "unsupported"]),
    miniWindow: isBoolean,
    signIn: among(["available", "unavailable"]),
    connector: among(["available", "unavailable"]),
    lifecycle: among(["available", "unavailable"]),
  },
  {
    /** Which Windows privacy switch governs the microphone. */
    optional: { windowsMicSwitch: among(["app", "desktop-apps"]) },
    rule: (capabilities) => capabilities.platform === "win32" || !("windowsMicSwitch" in capabilities),
  },
);
export type DesktopCapabilities = Guarded<typeof isDesktopCapabilities>;
