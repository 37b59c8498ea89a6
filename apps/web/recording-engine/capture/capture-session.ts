import type { BlockingMicCode } from "./capture-errors";
import type { CaptureMode, CaptureSourceKind } from "./capture-mode";

export interface MicProcessing {
  echoCancellation: boolean;
  noiseSuppression: boolean;
  autoGainControl: boolean;
}

export type InterruptionCode = "display_ended" | "mic_ended" | "source_mute";

export interface MicOptions {
  /** Without one, the system's default. */
  micDeviceId?: string | null;
  micProcessing?: MicProcessing;
  /** The chosen microphone is gone and the default one was taken instead. */
  onMicDeviceMissing?: () => void;
}

export interface CaptureOptions extends MicOptions {
  /** Stops the session. */
  signal?: AbortSignal;
  /** A source in use was lost. */
  onInterrupted?: (code: InterruptionCode) => void;
  /** A source in use went silent, or it came back or was given up. */
  onSourceMuted?: (muted: boolean) => void;
  /** While it opens: there is something to hear, though perhaps not everything yet. */
  onHeard?: (stream: MediaStream) => void;
  /** While it opens: no microphone can be had, and the computer's sound is enough. */
  onMicUnavailable?: (code: BlockingMicCode) => void;
  /** Opens this source alone, whatever the mode says. */
  retainedSource?: CaptureSourceKind;
  /** What the display picker offers first. */
  displaySurface?: DisplaySurface;
}

export type DisplaySurface = "monitor" | "window" | "browser";

/** Which sources can be heard. */
export interface ConnectionStatus {
  display: boolean;
  mic: boolean;
}

export interface CaptureSession {
  isActive(): boolean;
  setInterruptionHandler(handler: (code: InterruptionCode) => void): void;
  setMutedHandler(handler: (muted: boolean) => void): void;
  readonly mode: CaptureMode;
  /** One audio track with the mix of all sources in use, and the display's picture while its sound is used. */
  readonly stream: MediaStream;
  readonly connectionStatus: ConnectionStatus;
  /** Tells the status at once and after every change. */
  subscribeConnectionStatus(listener: (status: ConnectionStatus) => void): () => void;
  readonly hasVideo: boolean;
  setMic(options: CaptureOptions): Promise<void>;
  /** Opens what the new mode lacks. */
  setMode(mode: CaptureMode, options?: CaptureOptions): Promise<void>;
  /** Opens a source again that was lost. */
  connectSource(kind: CaptureSourceKind, options?: CaptureOptions): Promise<void>;
  /** Closes the microphone until `wakeMicrophone`: the system shows everybody whether one is open. */
  restMicrophone(): Promise<void>;
  wakeMicrophone(): Promise<void>;
  stop(): void;
}
