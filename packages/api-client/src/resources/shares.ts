import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";
import type { MemberOption } from "./transcript";

/** A link lasts no longer. */
export const SHARE_MAX_DAYS = 30;
export const PASSCODE_DIGITS = 6;

/** Whoever shares waits for the answer before anything else can be done. */
const LIMITS = { timeoutMs: 15_000 };

export type ShareKind = "meeting" | "live";

export interface ShareSettings {
  audience: "tenant" | "folder" | "named" | "guest" | "public";
  recipient_user_ids: string[];
  approved_minute_id: string | null;
  transcript: boolean;
  audio: boolean;
  expiry_days: number;
}

/** What an organisation can allow its members, or not. */
export const SHARE_OPTIONS = [
  "meeting_sharing",
  "sharing_meeting",
  "sharing_live",
  "sharing_tenant",
  "sharing_folder",
  "sharing_named",
  "sharing_guest",
  "sharing_public",
  "sharing_minutes",
  "sharing_transcript",
  "sharing_audio",
] as const;
export type ShareOption = (typeof SHARE_OPTIONS)[number];

export interface ShareState {
  version: number;
  policy_fingerprint: string;
  settings: ShareSettings;
  enabled: boolean;
  effective_status: "active" | "expired" | "inactive";
  share_url: string | null;
  expires_at: string | null;
  can_manage: boolean;
  approved_minutes: { id: string; version: number; approved_at: string }[];
  allowed_options: Record<ShareOption, boolean>;
}

export interface ShareChange {
  expected_version: number;
  policy_fingerprint: string;
  request_id: string;
  settings: ShareSettings;
  passcode?: string;
}

export interface ShareWriteResult {
  request_id: string;
  state: ShareState;
}

const sharePath = (sessionId: string, kind: ShareKind) => apiPath`sessions/${sessionId}/shares/${kind}`;

export const getShareSettings = (client: AskingClient, sessionId: string, kind: ShareKind) =>
  client.get<ShareState>(sharePath(sessionId, kind), LIMITS);

export const updateShareSettings = (
  client: ApiClient,
  sessionId: string,
  kind: ShareKind,
  change: ShareChange,
) => client.put<ShareWriteResult>(sharePath(sessionId, kind), change, LIMITS);

export const applyShareSettings = (
  client: ApiClient,
  sessionId: string,
  kind: ShareKind,
  change: ShareChange & { mode: "start" },
) => client.post<ShareWriteResult>(`${sharePath(sessionId, kind)}/application`, change, LIMITS);

export const deactivateShare = (
  client: ApiClient,
  sessionId: string,
  kind: ShareKind,
  request: { request_id: string },
) => client.delete<ShareWriteResult>(`${sharePath(sessionId, kind)}/activation`, request, LIMITS);

export const listShareRecipientOptions = (
  client: AskingClient,
  sessionId: string,
  options: { q?: string; cursor?: string; limit?: number },
) =>
  client.get<{ users: MemberOption[]; next_cursor: string | null }>(
    withQuery(apiPath`sessions/${sessionId}/share-recipient-options`, options),
    LIMITS,
  );
