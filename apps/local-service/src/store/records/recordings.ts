/** Recorded audio of a meeting, uploaded in parts; the samples themselves lie in files beside the store. */
export interface AudioRecording {
  id: string;
  session_id: string;
  idempotency_key: string;
  state: "uploading" | "finalizing" | "ready" | "failed" | "expired" | "deleted";
  /** In the order of their numbers. */
  parts: AudioPart[];
  /** Its parts have no files: the sound is made up while somebody listens. */
  is_made_up: boolean;
  /** Last part or sign of life. */
  seen_at: string;
  expires_at: string | null;
}

export interface AudioPart {
  sequence: number;
  start_ms: number;
  epoch: number;
  bytes: number;
  sha256: string;
}

/** Audio of meetings is 16 kHz, 16 bit, mono everywhere. */
export const AUDIO_BYTES_PER_MS = 32;

export const partEndMs = ({ start_ms, bytes }: AudioPart): number => start_ms + bytes / AUDIO_BYTES_PER_MS;
