import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import type { AppLocale } from "../../lib/locales";
import { sortBy } from "../../lib/sort-by";
import { isFailedMeeting } from "../../meeting-actions/facts/meeting-rules";
import type { ResizableColumn } from "./column-widths";

export type SortColumn = ResizableColumn;

/** Null leaves the meetings in the service's own order. */
export type TableSort = { key: SortColumn; dir: "asc" | "desc" } | null;

/** Newest and longest first; everything else from the beginning. */
const firstDirection = (key: SortColumn) => (key === "startedAt" || key === "duration" ? "desc" : "asc");

export const nextSort = (sort: TableSort, key: SortColumn): TableSort =>
  sort?.key === key ? { key, dir: sort.dir === "asc" ? "desc" : "asc" } : { key, dir: firstDirection(key) };

/** The order of states: what is finished first, what needs somebody last. */
function minutesStatusRank(row: MeetingListRow): number {
  if (isFailedMeeting(row)) return 5;
  if (row.minutes_status === "approved") return 1;
  if (row.minutes_status === "draft") return 2;
  if (row.session_status === "generating") return 3;
  return row.session_status === "recording" ? 4 : 6;
}

export function sortTable(
  rows: MeetingListRow[],
  sort: TableSort,
  locale: AppLocale,
  folderName: (id: string, name: string | null) => string,
): MeetingListRow[] {
  if (!sort) return rows;
  const values: Record<SortColumn, (row: MeetingListRow) => string | number> = {
    session: (row) => row.title,
    project: (row) => folderName(row.project_id, row.project_name),
    createdBy: (row) => row.created_by_name ?? "",
    startedAt: (row) => Date.parse(row.created_at),
    duration: (row) => row.duration_seconds ?? 0,
    minutes: minutesStatusRank,
  };
  return sortBy(rows, values[sort.key], sort.dir, locale);
}
