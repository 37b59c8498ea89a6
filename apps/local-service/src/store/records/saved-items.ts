/** An entry of a member's own list. It stays on the version it was saved from, whatever becomes of the minutes. */
export interface SavedItem {
  /** `<member>.<item>` */
  id: string;
  member_id: string;
  item_id: string;
  minutes_id: string;
  saved_at: string;
  memo: string | null;
  /** A day in the organisation's zone. */
  due_on: string | null;
  done_at: string | null;
}
