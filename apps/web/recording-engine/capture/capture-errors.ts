export class CaptureUnsupportedError extends Error {
  override readonly name = "CaptureUnsupportedError";

  constructor() {
    super("System audio capture requires Chrome or Edge");
  }
}

/** By the name under which the platform reports the failure. */
export const MIC_ERROR_CODES: Readonly<Record<string, string>> = {
  NotAllowedError: "mic_blocked",
  SecurityError: "mic_blocked",
  NotFoundError: "mic_not_found",
  OverconstrainedError: "mic_device_missing",
  NotReadableError: "mic_busy",
  AbortError: "mic_busy",
};

const BLOCKING = ["mic_blocked", "mic_not_found", "mic_busy"] as const;
export type BlockingMicCode = (typeof BLOCKING)[number];

/** Whether no microphone can be had at all, so that only the computer's sound is left to record. */
export const isBlockingMicError = (code: unknown): code is BlockingMicCode =>
  (BLOCKING as readonly unknown[]).includes(code);

/** Of a capture failure, whose message is its code. */
export const captureErrorCode = (error: unknown): string =>
  (error instanceof Error && error.message) || "capture_failed";
