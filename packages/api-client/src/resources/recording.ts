import { apiPath } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";
import type { RecordingState, SessionStatus } from "./sessions";

export interface RecordingRecoveryInfo {
  session_id: string;
  project_id: string;
  title: string;
  context: string | null;
  time_offset_ms: number;
  transcript_incomplete: boolean;
  transcript_count: number;
  state: "unknown" | RecordingState;
  stop_reason: string | null;
  session_status: SessionStatus;
  can_control: boolean;
  /** Another recorder was heard from a moment ago. */
  lease_active: boolean;
  recorder_seen_at: string | null;
}

/** An absent key changes nothing; null ends a grace time that runs. */
export interface GraceTime {
  stt_grace_ends_at?: string | null;
  stt_grace_seconds_left?: number | null;
}

export interface RecordingLease extends GraceTime {
  epoch: number;
  next_seq: number;
  time_offset_ms: number;
  transcript_incomplete: boolean;
}

export type RenewalReason =
  | "renew_stall"
  | "renew_limit"
  | "renew_punctuation"
  | "renew_translation"
  | "renew_untranslated"
  | "reconnect_held";

export interface RecordingAction {
  recorder_id: string;
  action: "claim" | "recording" | "pause" | "interrupt" | "saving" | "heartbeat" | "stop";
  incomplete?: boolean;
  expected_epoch?: number;
  /** Only when a running connection is replaced. */
  renewal?: { reason: RenewalReason; replay_ms: number };
}

export interface RecognitionKey extends GraceTime {
  api_key: string;
  websocket_url: string;
  translation_allowed: boolean;
}

export const getRecordingState = (client: AskingClient, id: string) =>
  client.get<RecordingRecoveryInfo>(apiPath`sessions/${id}/recording`);

export function postRecordingAction(
  client: ApiClient,
  id: string,
  { renewal, incomplete = false, ...action }: RecordingAction,
  options?: { keepalive?: boolean },
) {
  return client.post<RecordingLease>(
    apiPath`sessions/${id}/recording`,
    { ...action, incomplete, ...renewal },
    options,
  );
}

export const cancelSessionStart = (client: ApiClient, id: string, recorderId?: string) =>
  client.post(apiPath`sessions/${id}/cancel-start`, { recorder_id: recorderId || undefined });

/** Opens one recognition connection. */
export const getRecognitionKey = (
  client: ApiClient,
  request: { session_id: string; recorder_id?: string; expected_epoch?: number },
) => client.post<RecognitionKey>(apiPath`stt/temp-key`, request);
