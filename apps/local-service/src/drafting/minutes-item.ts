import type { ItemType } from "./vocabulary";

export interface MinutesItem {
  id: string;
  type: ItemType;
  title: string;
  detail: string;
  owner_text: string | null;
  assignee_text: string | null;
  due_text: string | null;
  directed_to_text: string | null;
  evidence_segment_ids: string[];
  /** What the evidence said when the item was written; later corrections of the transcript leave it alone. */
  evidence_quotes: Record<string, string>;
  /** Follows the matter through versions corrected by hand, while `id` belongs to one version. */
  document_key: string;
  source_section: string | null;
  no_source: boolean;
}

/** What lists show of an item. */
export const itemSummary = ({
  id,
  type,
  title,
  detail,
  owner_text,
  assignee_text,
  due_text,
  directed_to_text,
}: MinutesItem) => ({ id, type, title, detail, owner_text, assignee_text, due_text, directed_to_text });
