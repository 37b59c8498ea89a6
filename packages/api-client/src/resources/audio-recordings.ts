import { apiPath } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

/** Sound is sent in parts of this length. */
export const AUDIO_PART_MS = 10_000;

export interface AudioRecording {
  id: string;
  session_id: string;
  state: "uploading" | "finalizing" | "ready" | "failed" | "expired" | "deleted";
  expires_at: string | null;
  duration_ms: number | null;
  stored_bytes: number;
  download_allowed: boolean;
  /** Where each stretch of the meeting lies in the recording. */
  spans: { session_start_ms: number; session_end_ms: number; media_start_ms: number; media_end_ms: number }[];
  gaps: { start_ms: number; end_ms: number }[];
}

export interface AudioRecordingCapability {
  can_record: boolean;
  reason: string | null;
  policy: { auto_save: boolean };
}

export interface AudioPart {
  bytes: BodyInit;
  sha256: string;
  startMs: number;
  epoch: number;
}

export interface AudioPartReceipt {
  sequence: number;
  stored_bytes: number;
  sha256: string;
}

/** With what the service has of it, for whoever goes on with an upload that another page has begun. */
export interface BegunAudioRecording extends AudioRecording {
  parts: { sequence: number; start_ms: number; stored_bytes: number }[];
}

export interface AudioPlaybackGrant {
  url: string;
  expires_at?: string;
  ttl?: number;
}

export interface AudioDownloadGrant {
  url: string;
  filename: string;
  expires_at: string;
}

export const getAudioRecordingCapability = (client: AskingClient, sessionId: string) =>
  client.get<AudioRecordingCapability>(apiPath`sessions/${sessionId}/audio-recording-capability`);

export const createAudioRecording = (
  client: ApiClient,
  sessionId: string,
  recording: { idempotency_key: string },
) => client.post<BegunAudioRecording>(apiPath`sessions/${sessionId}/audio-recordings`, recording);

export const listAudioRecordings = (client: AskingClient, sessionId: string) =>
  client.get<AudioRecording[]>(apiPath`sessions/${sessionId}/audio-recordings`);

export const putAudioPart = (client: ApiClient, id: string, sequence: number, part: AudioPart) =>
  client.putBinary<AudioPartReceipt>(apiPath`audio-recordings/${id}/parts/${sequence}`, part.bytes, {
    "X-Audio-Sha256": part.sha256,
    "X-Audio-Start-Ms": String(part.startMs),
    "X-Audio-Epoch": String(part.epoch),
  });

export const heartbeatAudioRecording = (client: ApiClient, id: string) =>
  client.post(apiPath`audio-recordings/${id}/heartbeat`);

export const finalizeAudioRecording = (
  client: ApiClient,
  id: string,
  summary: { part_count: number; session_duration_ms: number },
) => client.post<AudioRecording>(apiPath`audio-recordings/${id}/finalize`, summary);

export const abortAudioRecording = (client: ApiClient, id: string) =>
  client.post(apiPath`audio-recordings/${id}/abort`);

export const getAudioPlaybackGrant = (client: AskingClient, id: string) =>
  client.ask<AudioPlaybackGrant>(apiPath`audio-recordings/${id}/playback-grant`);

export const getAudioDownloadGrant = (client: AskingClient, id: string) =>
  client.ask<AudioDownloadGrant>(apiPath`audio-recordings/${id}/download-grant`);
