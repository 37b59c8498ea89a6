import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { expect, it } from "vitest";
import { exampleMeeting, exampleRecording } from "../testing/example-meetings";
import { meetingHref } from "./meeting-href";

const bot: Partial<MeetingListRow> = { source: "meeting_bot" };

it.each([
  ["a running recording", exampleRecording("1"), "/ja/meetings/new?resume=1"],
  [
    "an interrupted one",
    exampleRecording("1", { recording_state: "interrupted" }),
    "/ja/meetings/new?resume=1",
  ],
  ["one in an unknown state", exampleRecording("1", { recording_state: null }), "/ja/meetings/new?resume=1"],
  ["a stopped one", exampleRecording("1", { recording_state: "stopped" }), "/ja/meetings/1/review"],
  ["a bot in its meeting", exampleRecording("1", bot), "/ja/meetings/1/bot"],
  ["a bot's meeting that is over", exampleMeeting("1", bot), "/ja/meetings/1/review"],
  ["one with minutes but no end", exampleMeeting("1", { ...bot, ended_at: null }), "/ja/meetings/1/review"],
  ["a meeting with minutes", exampleMeeting("1"), "/ja/meetings/1/review"],
])("leads %s to where something can be done", (_, meeting, path) => {
  expect(meetingHref(meeting, "ja")).toBe(path);
});
