import type { ItemType } from "@rurove/desktop-contract/paths";
import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";
import type { ItemFieldTexts } from "../item-fields";
import type { MeetingSource, MinutesStatus, SessionStatus } from "./sessions";
import type { TranscriptSegment, TranscriptState } from "./transcript";

export interface MinutesItem extends ItemFieldTexts {
  /** Null until the service has stored it. */
  id: string | null;
  type: ItemType;
  title: string;
  detail: string;
  evidence_segment_ids: string[];
  /** The sentences as they stood when the minutes were drafted, by segment id. */
  evidence_quotes: Record<string, string>;
  /** Stays the same from version to version. */
  document_key: string;
  source_section: string | null;
  no_source: boolean;
  saved: boolean;
}

export type MinutesBlock =
  | { kind: "text"; content: string }
  | { kind: "item"; document_key: string }
  | { kind: "group"; key: string; title: string; blocks: MinutesBlock[] }
  | { kind: "table"; columns: { label: string; field: string }[]; rows: string[] };

export interface StructuredMinutes {
  title: string;
  metadata: { label: string; value: string }[];
  sections: { key: string; title: string; blocks: MinutesBlock[] }[];
}

export interface MinutesContent {
  body_markdown: string;
  structured_content: StructuredMinutes | null;
  items: MinutesItem[];
}

export interface MinutesVersion {
  version: number;
  status: MinutesStatus;
  source: "ai" | "user";
  at: string;
  by_name: string | null;
}

export interface MinutesReview {
  session: {
    id: string;
    title: string;
    status: "stopped" | SessionStatus;
    source: MeetingSource;
    project_id: string;
    context: string | null;
    folder_context: string | null;
    inherited_title: string | null;
    started_at: string | null;
    ended_at: string | null;
    /** Whether the member may draft and approve. */
    can_decide: boolean;
    estimate_seconds: number | null;
  };
  /** Null until drafted. */
  minutes:
    | (MinutesContent & {
        id: string;
        version: number;
        status: MinutesStatus;
        source: "ai" | "user";
        revision: number;
        language: string;
        stale_edits: number;
        cut_evidence: number;
        fallback: boolean;
      })
    | null;
  versions: MinutesVersion[];
  hidden_versions: number[];
  generation: {
    state: "idle" | "running" | "failed";
    started_at: string | null;
    remaining: number;
    limit: number;
    credit_estimate: number | null;
    /** Of the last run; null until there was one. */
    settings: {
      preset: string | null;
      personal_template_id: string | null;
      minutes_language: string | null;
      detail: string;
    } | null;
    failure_reason: string | null;
  };
  transcript: TranscriptSegment[];
  transcript_state: TranscriptState;
  transcript_edit: { enabled: boolean; naming: boolean; blocked: string | null };
}

export interface MinutesDraft extends MinutesContent {
  version: number;
  revision: number;
  /** A new draft even without a change. */
  force?: boolean;
}

export const getMinutesReview = (client: AskingClient, sessionId: string, version?: number) =>
  client.get<MinutesReview>(withQuery(apiPath`minutes/${sessionId}/review`, { version }));

/** The same of a meeting that the service is working at: it may answer only when it is done. */
export const awaitMinutesReview = (client: AskingClient, sessionId: string) =>
  client.get<MinutesReview>(apiPath`minutes/${sessionId}/review`, { timeoutMs: 240_000 });

export const postMinutesDraft = (client: ApiClient, sessionId: string, draft: MinutesDraft) =>
  client.post<MinutesReview>(apiPath`minutes/${sessionId}/draft`, draft);

export const approveMinutes = (client: ApiClient, sessionId: string, version: number, revision?: number) =>
  client.post<MinutesReview>(apiPath`minutes/${sessionId}/approve`, { version, revision });
