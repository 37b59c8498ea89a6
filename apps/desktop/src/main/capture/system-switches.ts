import { release } from "node:os";
import { systemPreferences } from "electron";
import type { CaptureHost } from "./capture-host";

/** What the system that we run on says about recording. */

export const captureHost = (): CaptureHost => {
  const { platform, arch } = process;
  return {
    platform,
    arch,
    version: platform === "darwin" ? (process.getSystemVersion?.() ?? "") : release(),
  };
};

/** A user who has not decided yet is asked by the system itself; elsewhere the system refuses by itself. */
export const isMicrophoneAllowed = (): boolean =>
  process.platform !== "darwin" ||
  !["denied", "restricted"].includes(systemPreferences.getMediaAccessStatus("microphone"));
