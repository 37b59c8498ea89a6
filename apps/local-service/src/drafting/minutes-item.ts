import type { MinutesItem } from "../store/records/minutes";

export type { MinutesItem };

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
