// @vitest-environment node
import { expect, it, vi } from "vitest";
import { openRecordingBench } from "../testing/recording-bench";

const bench = openRecordingBench();

it("pauses although the sound of an outage is just getting its words", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  await bench.control("speech", { refuse_ms: 1500 });
  await bench.control("speech", { close: 1006 });
  await meeting.say(1, 14);
  await meeting.until("recording");
  await meeting.recording.pause();
  expect(meeting.recording.lifecycle).toBe("paused");
});

it("notices a connection that breaks before the service has heard that the pause is over", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  await meeting.recording.pause();
  await bench.control("fault", {
    path: "sessions/*/recording",
    body: { action: "recording" },
    delay_ms: 1000,
  });
  const resuming = meeting.recording.resume();
  await meeting.until("recording");
  await bench.control("speech", { close: 1006 });
  await resuming;
  await meeting.say(1);
  await vi.waitUntil(() => meeting.finals.length === 2);
});
