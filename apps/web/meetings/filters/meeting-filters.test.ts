import { expect, it } from "vitest";
import { exampleMeeting } from "../../meeting-actions/testing/example-meetings";
import {
  activeFilterCount,
  filterChipOf,
  filterMeetings,
  filterStateOfChip,
  type MeetingFilters,
  NO_FILTERS,
} from "./meeting-filters";

const filters = (changes: Partial<MeetingFilters>): MeetingFilters => ({
  tab: "all",
  ...NO_FILTERS,
  ...changes,
});

it.each<[string, Partial<MeetingFilters>, string]>([
  ["part of a title, in any case", { query: " WEEK " }, "weekly"],
  ["nothing but titles", { query: "sales" }, ""],
  ["favourites", { tab: "favorites" }, "weekly"],
  ["failures without minutes", { minutes: "failed" }, "lost"],
  ["failures to send on", { failedPushes: true }, "late"],
  ["the day in the zone, both ends included", { from: "2026-09-15", to: "2026-09-15" }, "late"],
  ["everything else, and the trash too", { tab: "trash" }, "weekly,late,lost"],
])("finds %s", (_, changes, found) => {
  const meetings = [
    exampleMeeting("1", { title: "weekly", is_favorite: true }),
    // Planned the day before, begun when it was the next day already.
    exampleMeeting("2", { title: "late", has_failed_push: true, started_at: "2026-09-14T15:00:00Z" }),
    exampleMeeting("3", { title: "lost", session_status: "failed", minutes_status: null }),
  ];
  const matching = filterMeetings(meetings, filters(changes), "Asia/Tokyo");
  expect(matching.map(({ title }) => title).join()).toBe(found);
});

it.each<[Partial<MeetingFilters>, string | null, number]>([
  [{}, "all", 0],
  [{ minutes: "draft", query: "x" }, "draft", 1],
  [{ minutes: "approved" }, null, 1],
  [{ failedPushes: true }, "push", 0],
  [{ tab: "favorites", failedPushes: true }, "favorites", 1],
])("counts beside the pressed chip what it does not say: %j", (changes, chip, count) => {
  expect([filterChipOf(filters(changes)), activeFilterCount(filters(changes))]).toEqual([chip, count]);
});

it("leaves favourites and trash for the state that a chip stands for", () => {
  const pressed = { ...filters({ tab: "favorites", query: "x" }), ...filterStateOfChip("draft") };
  expect(pressed).toEqual(filters({ minutes: "draft", query: "x" }));
});
