import type { ItemField } from "@rurove/api-client/item-fields";
import type { MinutesItem as ShownItem } from "@rurove/api-client/resources/minutes";
import type { TranscriptContent } from "./meetings";
import type { Preset } from "./templates";

export interface MinutesItem extends Omit<ShownItem, "saved"> {
  id: string;
}

export type StructuredBlock =
  | { kind: "text"; content: string }
  | { kind: "item"; document_key: string }
  | { kind: "table"; columns: { label: string; field: "title" | "detail" | ItemField }[]; rows: string[] }
  | { kind: "group"; key: string; title: string; blocks: StructuredBlock[] };

/** Minutes of a layout template: text, items and tables, every item in exactly one place. */
export interface StructuredMinutes {
  title: string;
  metadata: { label: string; value: string }[];
  sections: { key: string; title: string; blocks: StructuredBlock[] }[];
}

/** One version of a meeting's minutes. */
export interface Minutes {
  id: string;
  session_id: string;
  version: number;
  status: "draft" | "approved";
  source: "ai" | "user";
  /** Raised by every save. */
  revision: number;
  language: string;
  /** The meeting's name; approved minutes keep theirs when the meeting is renamed. */
  title: string;
  body_markdown: string;
  structured_content: StructuredMinutes | null;
  items: MinutesItem[];
  fallback: boolean;
  /**
   * What it was drafted from, so that later corrections can be counted; from the approval on, what is shared and sent
   * with it.
   */
  transcript: TranscriptContent;
  created_at: string;
  saved_at: string;
  /** User ids. */
  saved_by: string | null;
  approved_at: string | null;
  approved_by: string | null;
}

/** How the minutes of a meeting are drafted; `id` is the meeting's. */
export interface Generation {
  id: string;
  state: "idle" | "running" | "failed";
  started_at: string | null;
  /** AI runs that count; failed ones do not. */
  runs: number;
  limit: number;
  /** Of the last run, to be repeated with. */
  settings: DraftSettings | null;
  failure_reason: string | null;
  /** Set by a lever: how the next run ends. */
  next: { end: "ready" | "failed" | "fallback"; reason?: string; seconds?: number } | null;
}

export interface DraftSettings {
  preset: Preset | null;
  /** A template of the member's own or of the organisation; null for a preset as it is. */
  personal_template_id: string | null;
  /** Null = the language spoken longest. */
  minutes_language: string | null;
  detail: "standard" | "detailed";
}

/** Made for one member, who alone sees it. */
export interface Translation {
  id: string;
  member_id: string;
  session_id: string;
  language: string;
  /** What it was made from. */
  minutes_version: number;
  revision: number;
  body_markdown: string;
  structured_content: StructuredMinutes | null;
  items: MinutesItem[];
}

export const RATING_CRITERIA = ["transcript", "minutes", "ux"] as const;
type Criterion = (typeof RATING_CRITERIA)[number];

/** One member's opinion of one version. */
export interface Rating {
  /** `ratingId`. */
  id: string;
  due: boolean;
  snoozed_until: string | null;
  submitted: boolean;
  scores: Record<Criterion, number | null>;
  comments: Record<Criterion, string>;
  other: string;
}
