import { expect, it } from "vitest";
import { commonMessagesJa } from "../../messages/ja/common";
import { renderKit } from "../../ui/testing/render-kit";
import { exampleMeeting, exampleRecording } from "../testing/example-meetings";
import { MeetingStatusChip } from "./meeting-status-chip";

const { minutesStatus, sessionStatus } = commonMessagesJa.sessions;
const failed = { session_status: "failed" } as const;

it.each([
  ["failed without minutes", exampleMeeting("1", { ...failed, minutes_status: null }), minutesStatus.failed],
  ["failed after its minutes", exampleMeeting("1", failed), minutesStatus.approved],
  ["paused", exampleRecording("1", { recording_state: "paused" }), sessionStatus.paused],
  ["in an unknown state", exampleRecording("1", { recording_state: null }), sessionStatus.unknown],
  [
    "in a state of its own",
    exampleRecording("1", { recording_state: "new" as never }),
    sessionStatus.unknown,
  ],
  [
    "attended by a bot, which has no recorder",
    exampleRecording("1", { source: "meeting_bot", recording_state: null }),
    sessionStatus.recording,
  ],
  ["without minutes", exampleMeeting("1", { minutes_status: null }), minutesStatus.none],
])("says of a meeting that is %s the one thing to know", (_, meeting, text) => {
  expect(renderKit(<MeetingStatusChip row={meeting} />).container.textContent).toBe(text);
});
