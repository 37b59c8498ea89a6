import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

export const BOT_INVITATION_MAX_LENGTHS = { meeting_url: 4096, bot_name: 100, title: 200 } as const;

export interface MeetingBotPolicy {
  enabled: boolean;
  live_enabled: boolean;
  runtime_available: boolean;
}

export type BotTranslation =
  { type: "one_way"; target_language: string } | { type: "two_way"; language_a: string; language_b: string };

export interface BotLiveConfig {
  language: string | null;
  translation: BotTranslation | null;
}

export interface BotInvitation extends BotLiveConfig {
  /** The same id never invites twice. */
  request_id: string;
  meeting_url: string;
  bot_name: string | null;
  project_id: string;
  title: string;
  context: string | null;
  linked_session_id: string | null;
}

export interface MeetingBot extends BotLiveConfig {
  /** The meeting's own id. */
  id: string;
  title: string;
  bot_name: string | null;
  state:
    | "queued"
    | "dispatching"
    | "joining"
    | "waiting"
    | "recording"
    | "finalizing"
    | "processing"
    | "ready"
    | "failed"
    | "cancelled";
  capture_mode: "mixed" | "separate";
  error_code: string | null;
  can_retry: boolean;
  stop_requested: boolean;
  stop_reason: string | null;
  grace_ends_at: string | null;
  grace_kind: "stt" | "bot" | null;
  live: boolean;
  started_at: string | null;
  estimate_seconds: number | null;
}

export const getBotPolicy = (client: AskingClient) =>
  client.get<MeetingBotPolicy>(apiPath`sessions/bots/policy`);

export const createMeetingBot = (client: ApiClient, invitation: BotInvitation) =>
  client.post<{ id: string }>(apiPath`sessions/bots`, invitation);

/** Pages ask again and again: better another try than a long wait. */
export const getMeetingBot = (client: AskingClient, id: string) =>
  client.get<MeetingBot>(apiPath`sessions/bots/${id}`, { timeoutMs: 15_000 });

export const stopMeetingBot = (client: ApiClient, id: string) =>
  client.post<MeetingBot>(apiPath`sessions/bots/${id}/stop`, {});

export const retryMeetingBot = (client: ApiClient, id: string) =>
  client.post<MeetingBot>(apiPath`sessions/bots/${id}/retry`, {});

export const updateBotLiveConfig = (client: ApiClient, id: string, config: BotLiveConfig) =>
  client.patch<MeetingBot>(apiPath`sessions/bots/${id}/live-config`, config);

/** Address for the page's event source; a negative id stands for "nothing seen yet". */
export function botLiveStreamUrl(client: Pick<ApiClient, "baseUrl">, id: string, lastEventId = -1): string {
  const path = apiPath`sessions/bots/${id}/live`;
  return client.baseUrl + (lastEventId < 0 ? path : withQuery(path, { last_event_id: lastEventId }));
}
