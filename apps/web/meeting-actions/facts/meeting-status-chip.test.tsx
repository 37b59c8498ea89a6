import { expect, it } from "vitest";
import { commonMessagesJa } from "../../messages/ja/common";
import { renderKit } from "../../ui/testing/render-kit";
import { exampleMeeting, exampleRecording } from "../testing/example-meetings";
import { MeetingStatusChip } from "./meeting-status-chip";

const { meetingBot, sessions } = commonMessagesJa;
const { minutesStatus, sessionStatus } = sessions;
const failed = { session_status: "failed" } as const;
const failedBot = { ...failed, source: "meeting_bot", minutes_status: null } as const;

it.each([
  ["failed without minutes", exampleMeeting("1", { ...failed, minutes_status: null }), minutesStatus.failed],
  ["failed after its minutes", exampleMeeting("1", failed), minutesStatus.approved],
  ["closed to the invited bot", exampleMeeting("1", failedBot), meetingBot.states.notAdmitted],
  [
    "lost after a bot had listened",
    exampleMeeting("1", { ...failedBot, started_at: "2026-09-14T01:00:00Z" }),
    minutesStatus.failed,
  ],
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
  [
    "imported and not recorded",
    exampleRecording("1", { source: "import_transcript", recording_state: "stopped" }),
    minutesStatus.none,
  ],
  ["without minutes", exampleMeeting("1", { minutes_status: null }), minutesStatus.none],
])("says of a meeting that is %s the one thing to know", (_, meeting, text) => {
  expect(renderKit(<MeetingStatusChip row={meeting} />).container.textContent).toBe(text);
});
