import type { DisplaySurface } from "./capture-session";

/** Members that the platform knows and the type library does not. */
interface DisplayRequest extends DisplayMediaStreamOptions {
  selfBrowserSurface?: "include" | "exclude";
  systemAudio?: "include" | "exclude";
  windowAudio?: "exclude" | "window" | "system";
}

const displayRequest = (surface?: DisplaySurface): DisplayRequest =>
  surface
    ? {
        video: { displaySurface: surface },
        audio: true,
        selfBrowserSurface: "exclude",
        systemAudio: "include",
        windowAudio: "system",
      }
    : { video: true, audio: true };

export const canCaptureDisplay = (): boolean => typeof navigator.mediaDevices?.getDisplayMedia === "function";

/** The computer's own sound, which the platform gives out only together with a picture. */
export async function acquireDisplay(surface?: DisplaySurface): Promise<MediaStream> {
  const stream = await navigator.mediaDevices.getDisplayMedia(displayRequest(surface)).catch((cause) => {
    // Nobody has chosen anything here: whatever the platform calls it, there is no sound to be had.
    throw new Error("system_audio_missing", { cause });
  });
  // Nobody looks at the picture; at full rate it would cost more than all the rest.
  for (const track of stream.getVideoTracks()) track.applyConstraints({ frameRate: 1 }).catch(() => {});
  return stream;
}
