import { readStoredText, storeText } from "../../lib/stored-text";
import { CAPTURE_MODES, type CaptureMode } from "../../recording-engine/capture/capture-mode";
import type { MicProcessing } from "../../recording-engine/capture/capture-session";

const MODE_KEY = "dk.live.captureMode";
const MIC_DEVICE_KEY = "dk.live.micDeviceId";
const MIC_PROCESSING_KEY = "dk.live.micProcessing";

/** How this computer's member likes to be heard. */
export const loadCaptureMode = (): CaptureMode | null =>
  CAPTURE_MODES.find((mode) => mode === readStoredText(MODE_KEY)) ?? null;

export const saveCaptureMode = (mode: CaptureMode): void => storeText(MODE_KEY, mode);

export const loadMicDevice = (): string | null => readStoredText(MIC_DEVICE_KEY) || null;

export const saveMicDevice = (id: string | null): void => storeText(MIC_DEVICE_KEY, id);

export function loadMicProcessing(): MicProcessing {
  const stored = parse(readStoredText(MIC_PROCESSING_KEY));
  return {
    echoCancellation: stored.echoCancellation !== false,
    noiseSuppression: stored.noiseSuppression !== false,
    autoGainControl: stored.autoGainControl !== false,
  };
}

export const saveMicProcessing = (processing: MicProcessing): void =>
  storeText(MIC_PROCESSING_KEY, JSON.stringify(processing));

function parse(text: string | null): Partial<Record<keyof MicProcessing, unknown>> {
  try {
    return JSON.parse(text ?? "") ?? {};
  } catch {
    return {};
  }
}
