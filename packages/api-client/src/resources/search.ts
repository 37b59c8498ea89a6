import { apiPath, withQuery } from "../api-path";
import type { AskingClient } from "../create-client";
import type { MinutesStatus } from "./sessions";

/** Of what is searched for, in meetings, transcripts and items alike */
export const SEARCH_MAX_LENGTH = 200;
export const SEARCH_MIN_LENGTH = 2;

const PAGE_SIZE = 20;

export type SearchKind = "all" | "meeting" | "content" | "item";

export interface SearchResultItem {
  id: string;
  kind: Exclude<SearchKind, "all">;
  source: "meeting" | "minutes" | "transcript" | "item";
  session_id: string;
  session_title: string;
  title: string;
  /** Marks are ranges of UTF-16 units, the end excluded. */
  excerpt: { text: string; marks: [number, number][]; field: string };
  minutes_status: MinutesStatus | null;
  minutes_version: number | null;
  item_id: string | null;
  source_second: number | null;
  speaker_label: string | null;
  project_kind: "personal" | "shared";
  project_name: string;
  created_at: string;
}

export interface SearchResults {
  items: SearchResultItem[];
  total: number;
  limit: number;
}

export const searchAll = (
  client: AskingClient,
  { q, kind = "all", offset = 0 }: { q: string; kind?: SearchKind; offset?: number },
) => client.get<SearchResults>(withQuery(apiPath`search`, { q, kind, offset, limit: PAGE_SIZE }));
