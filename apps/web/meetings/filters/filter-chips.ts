import type { MeetingFilters } from "./meeting-filters";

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
