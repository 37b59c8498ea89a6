import { storedChoice, storedOption, storedTicks } from "../../lib/stored-choice";
import { CAPTURE_MODES } from "../../recording-engine/capture/capture-mode";

/** How this computer's member likes to be heard. */
export const storedCaptureMode = storedOption("dk.live.captureMode", CAPTURE_MODES, "pc-and-mic");

export const storedMicDevice = storedChoice("dk.live.micDeviceId", (stored) => stored || null);

export const storedMicProcessing = storedTicks("dk.live.micProcessing", {
  echoCancellation: true,
  noiseSuppression: true,
  autoGainControl: true,
});
