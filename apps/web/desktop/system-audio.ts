import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { followDesktopCapabilities } from "./follow-desktop-capabilities";

let supported = false;

/** Settles when the shell has been asked once, whatever it answered. */
export function probeSystemAudioSupport(bridge: DesktopBridge | null): Promise<void> {
  if (!bridge) return Promise.resolve();
  supported = true;
  return new Promise((resolve) => {
    followDesktopCapabilities(
      bridge,
      ({ systemAudio }) => {
        supported = systemAudio !== "unsupported";
      },
      resolve,
    );
  });
}

/** Whether the computer's own audio can be recorded. */
export const isSystemAudioSupported = (): boolean => supported;
