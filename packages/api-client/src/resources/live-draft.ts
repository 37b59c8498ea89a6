import { apiPath } from "../api-path";
import type { ApiClient } from "../create-client";

/** The newest sentences, and how many are still being spoken or translated */
export const LIVE_DRAFT_LIMITS = { tail: 20, drafts: 8 } as const;

/** What listeners of a running meeting see beyond the stored transcript. */
export interface LiveDraft {
  tail: {
    seq: number;
    speaker_key: string;
    t_start_ms: number | null;
    t_end_ms: number | null;
    text_original: string;
    text_translation: string | null;
  }[];
  interim: { text: string; speaker: string }[];
  translation: { id: string; source: string; translated: string; speaker: string }[];
}

export const getLiveDraftTicket = (client: ApiClient, sessionId: string, recorderId?: string) =>
  client.post<{ ticket: string; expires_in: number }>(apiPath`sessions/${sessionId}/live-draft/ticket`, {
    recorder_id: recorderId || undefined,
  });

export const putLiveDraft = (client: ApiClient, sessionId: string, ticket: string, draft: LiveDraft) =>
  client.put<{ listeners: number }>(apiPath`sessions/${sessionId}/live-draft`, { ticket, ...draft });
