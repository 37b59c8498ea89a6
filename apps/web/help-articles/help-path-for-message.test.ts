import { expect, test } from "vitest";
import { helpPathForMessage } from "./help-path-for-message";

test.each([
  ["common.live.lifecycle.errors.mic_busy", "/en/help/no-audio#live-lifecycle-errors-mic-busy"],
  ["common.live.audioGuide.errors.mic_busy", "/en/help/no-audio#live-audio-guide-errors-mic-busy"],
  // Nothing is recorded any more: whoever reads that it goes on loses the rest of the meeting.
  [
    "common.live.lifecycle.errors.recording_interrupted",
    "/en/help/recording-stopped#live-lifecycle-errors-recording-interrupted",
  ],
  ["common.live.stop", null],
])("the help for %s", (message, path) => {
  expect(helpPathForMessage("en", message)).toBe(path);
});
