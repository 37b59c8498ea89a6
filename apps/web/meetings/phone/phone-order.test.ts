import { expect, it } from "vitest";
import { exampleMeeting } from "../../meeting-actions/testing/example-meetings";
import { groupMeetingsByDay, sortMeetings } from "./phone-order";

const meetings = [
  exampleMeeting("yesterday", { title: "い", created_at: "2026-09-13T14:59:00Z" }),
  exampleMeeting("today", { title: "う", created_at: "2026-09-13T15:00:00Z" }),
  exampleMeeting("long ago", { title: "あ", created_at: "2026-08-30T01:00:00Z" }),
];

it("groups by the days of the zone and names the last two", () => {
  const groups = groupMeetingsByDay(sortMeetings(meetings, "newest", "ja"), "2026-09-14", "Asia/Tokyo");
  expect(groups.map(({ day, relative }) => [day, relative])).toEqual([
    ["2026-09-14", "today"],
    ["2026-09-13", "yesterday"],
    ["2026-08-30", null],
  ]);
});

it("sorts names in the order of the language", () => {
  expect(
    sortMeetings(meetings, "name", "ja")
      .map(({ title }) => title)
      .join(""),
  ).toBe("あいう");
});
