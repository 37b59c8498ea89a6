/** In the order in which every menu lists them. */
export const CAPTURE_MODES = ["pc-and-mic", "mic-only", "pc-only"] as const;
export type CaptureMode = (typeof CAPTURE_MODES)[number];

/** The computer's own sound comes with a capture of its display. */
export type CaptureSourceKind = "display" | "mic";

export const usesSystemAudio = (mode: CaptureMode): boolean => mode !== "mic-only";
export const usesMicrophone = (mode: CaptureMode): boolean => mode !== "pc-only";

export const usesSource = (mode: CaptureMode, kind: CaptureSourceKind): boolean =>
  kind === "display" ? usesSystemAudio(mode) : usesMicrophone(mode);
