import { apiPath } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

/** Minutes and credits come as numbers or as decimal texts. */
export type Amount = number | string;

export interface MemberQuota {
  user_id: string;
  has_seat: boolean;
  stt_used: Amount;
  stt_quota: Amount;
  credit_used: Amount;
  credit_quota: Amount;
  /** Null hides every notice about credits. */
  credits_left: number | null;
  meeting_credit_estimate: number | null;
  bot_used?: Amount;
  bot_quota?: Amount;
  period_start: string;
  period_end: string | null;
  timezone: string;
  plan_names: Record<string, string>;
  plan_descriptions?: Record<string, string>;
}

export interface RecordingPreference {
  enabled: boolean;
  /** Whether the member may see the setting. */
  visible: boolean;
  /** Whether audio is saved for the member now. */
  effective: boolean;
  locked_by: "org_off" | "member_off" | null;
}

export const getMyQuota = (client: AskingClient) => client.get<MemberQuota>(apiPath`members/me/quota`);

export const getRecordingPreference = (client: AskingClient) =>
  client.get<RecordingPreference>(apiPath`me/recording-preference`);

export const setRecordingPreference = (client: ApiClient, enabled: boolean) =>
  client.patch<RecordingPreference>(apiPath`me/recording-preference`, { enabled });
