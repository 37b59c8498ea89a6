import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";
import type { SendState } from "./connectors";

export interface DestinationTarget {
  id: string;
  label: string;
  parent_id?: string | null;
  detail?: string;
  private?: boolean;
}

export interface OutboxResult {
  id: string;
  target_id: string;
  kind: "minutes" | "transcript" | "audio";
  state: SendState;
  can_retry: boolean;
  at: string;
  file_name?: string;
  external_url?: string;
  reason?: string;
}

export interface DestinationView {
  options: {
    formats: ("docx" | "md" | "gdoc")[];
    supports_transcript: boolean;
    supports_audio: boolean;
    picker: boolean;
  };
  recordings: { stored_bytes: number; duration_ms: number }[];
  has_transcript: boolean;
  transcript_cut: boolean;
  last_target: DestinationTarget | null;
  /** Newest first. */
  previous: OutboxResult[];
  preview_text: string;
}

export interface DestinationSendRequest {
  version: number;
  binding_id: string;
  target_id: string;
  target_label: string;
  request_key: string;
  with_audio?: boolean;
  fmt?: string;
  with_minutes?: false;
  with_transcript?: true;
}

export interface DestinationSendResult {
  outbox_id?: string | null;
  transcript_outbox_id?: string | null;
  audio_outbox_ids?: string[];
}

const destination = (sessionId: string, bindingId: string) =>
  apiPath`minutes/${sessionId}/minutes-destinations/${bindingId}`;

export const getMinutesDestination = (
  client: AskingClient,
  sessionId: string,
  bindingId: string,
  version: number,
) => client.get<DestinationView>(withQuery(destination(sessionId, bindingId), { version }));

export const searchDestinationTargets = (
  client: AskingClient,
  sessionId: string,
  bindingId: string,
  q: string,
) =>
  client.get<{ targets: DestinationTarget[] }>(
    withQuery(`${destination(sessionId, bindingId)}/targets`, { q }),
  );

/** An empty parent names the top. */
export const listDestinationChildren = (
  client: AskingClient,
  sessionId: string,
  bindingId: string,
  parent: string,
) =>
  client.get<{ here: DestinationTarget; targets: DestinationTarget[] }>(
    withQuery(`${destination(sessionId, bindingId)}/targets`, { parent }),
  );

/** The same `request_key` never sends twice. */
export const executeMinutesDestination = (
  client: ApiClient,
  sessionId: string,
  request: DestinationSendRequest,
) => client.post<DestinationSendResult>(apiPath`minutes/${sessionId}/minutes-destinations/execute`, request);

export const getDestinationPickerToken = (client: AskingClient, sessionId: string, bindingId: string) =>
  client.get(`${destination(sessionId, bindingId)}/picker-token`);

/** Missing until the member has picked a folder in the browser. */
export const getDestinationPick = (
  client: AskingClient,
  sessionId: string,
  bindingId: string,
  pickId: string,
) =>
  client.get<{ target_id: string; target_label: string }>(
    `${destination(sessionId, bindingId)}/picks/${encodeURIComponent(pickId)}`,
  );

export const retryDestinationResult = (client: ApiClient, sessionId: string, outboxId: string) =>
  client.post(apiPath`minutes/${sessionId}/minutes-destinations/results/${outboxId}/retry`, {});
