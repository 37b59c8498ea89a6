import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { oncePerRecord } from "../../lib/once-per-record";
import { searchKey } from "../../lib/search-key";
import { meetingStartDay } from "../../meeting-actions/facts/meeting-dates";
import { isFailedMeeting } from "../../meeting-actions/facts/meeting-rules";

export interface MeetingFilters {
  tab: "all" | "favorites" | "trash";
  query: string;
  /** The id of a folder */
  project: string;
  /** The id of a member */
  creator: string;
  minutes: "all" | "draft" | "approved" | "failed";
  /** Only meetings that could not be sent to an outside service */
  failedPushes: boolean;
  /** Days, or nothing */
  from: string;
  to: string;
}

export const MAX_QUERY_LENGTH = 200;

/** Every filter but the tab, which stays when filters are cleared. */
export const NO_FILTERS: Omit<MeetingFilters, "tab"> = {
  query: "",
  project: "all",
  creator: "all",
  minutes: "all",
  failedPushes: false,
  from: "",
  to: "",
};

/** The calendar has its own way through the days. */
export const withoutDates = (filters: MeetingFilters): MeetingFilters => ({ ...filters, from: "", to: "" });

const searchTextOf = oncePerRecord((row: MeetingListRow) => searchKey(row.title));

/** Those that pass the filters, in their order. */
export function filterMeetings(
  rows: readonly MeetingListRow[],
  { tab, query, project, creator, minutes, failedPushes, from, to }: MeetingFilters,
  zone: string,
): MeetingListRow[] {
  const wanted = searchKey(query);
  const isOnDay = (row: MeetingListRow) => {
    const day = meetingStartDay(row, zone);
    return (!from || day >= from) && (!to || day <= to);
  };
  return rows.filter(
    (row) =>
      (!wanted || searchTextOf(row).includes(wanted)) &&
      (tab !== "favorites" || row.is_favorite) &&
      (!failedPushes || row.has_failed_push) &&
      (project === "all" || row.project_id === project) &&
      (creator === "all" || row.created_by === creator) &&
      (!(from || to) || isOnDay(row)) &&
      (minutes === "all" || (minutes === "failed" ? isFailedMeeting(row) : row.minutes_status === minutes)),
  );
}

export const hasFilters = (filters: MeetingFilters): boolean =>
  (Object.keys(NO_FILTERS) as (keyof typeof NO_FILTERS)[]).some((name) => filters[name] !== NO_FILTERS[name]);

/** Changes exactly when a filter does. */
export const pageResetKey = (filters: MeetingFilters): string =>
  JSON.stringify([
    filters.tab,
    filters.project,
    filters.creator,
    filters.from,
    filters.to,
    filters.minutes,
    filters.failedPushes,
    filters.query,
  ]);

/** What phones offer in place of tabs; the trash is shown, but not offered. */
export type FilterChip = "all" | "draft" | "failed" | "push" | "favorites" | "trash";

/** The chip that stands for the filters, if one does. */
export function filterChipOf({ tab, minutes, failedPushes }: MeetingFilters): FilterChip | null {
  if (tab !== "all") return tab;
  if (failedPushes) return "push";
  return minutes === "approved" ? null : minutes;
}

export function filterStateOfChip(
  chip: Exclude<FilterChip, "trash">,
): Pick<MeetingFilters, "tab" | "minutes" | "failedPushes"> {
  if (chip === "favorites") return { tab: "favorites", minutes: "all", failedPushes: false };
  if (chip === "push") return { tab: "all", minutes: "all", failedPushes: true };
  return { tab: "all", minutes: chip, failedPushes: false };
}

/** How many filters are set beside the pressed chip. */
export function activeFilterCount(filters: MeetingFilters): number {
  const { tab, query, project, creator, minutes, failedPushes, from, to } = filters;
  const hasStatus = tab === "favorites" ? minutes !== "all" || failedPushes : filterChipOf(filters) === null;
  const active = [
    query.trim() !== "",
    project !== "all",
    creator !== "all",
    from !== "",
    to !== "",
    hasStatus,
  ];
  return active.filter(Boolean).length;
}
