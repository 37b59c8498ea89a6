import type { SavedItem, SavedItemPage } from "@rurove/api-client/resources/items";
import { DUE_BUCKETS, type DueBucket, dueBucket } from "../../saved-items/due-dates";
import type { MyListView } from "./my-list-view";

/** What a group, a chip and its dot look like; what is due later has no dot. */
export const DUE_TONES = {
  overdue: "danger",
  today: "warn",
  week: "brand",
  later: null,
  none: "neutral",
} as const satisfies Record<DueBucket, string | null>;

export const DUE_TEXT_TONES: Partial<Record<DueBucket, string>> = {
  overdue: "text-danger-600",
  today: "text-warn-700",
};

interface DueGroup {
  /** Null where the list isn't in the order of what is due */
  bucket: DueBucket | null;
  rows: SavedItem[];
}

/** The rows under what they are due, in the service's order */
export function groupsOf({ items, today }: SavedItemPage, { tab, sort, due }: MyListView): DueGroup[] {
  if (tab === "done" || sort !== "due" || due) return [{ bucket: null, rows: items }];
  return DUE_BUCKETS.map((bucket) => ({
    bucket,
    rows: items.filter(({ due_on }) => dueBucket(due_on, today) === bucket),
  })).filter(({ rows }) => rows.length > 0);
}
