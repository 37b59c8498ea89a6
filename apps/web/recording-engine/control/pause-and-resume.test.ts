// @vitest-environment node
import { expect, it, vi } from "vitest";
import { openRecordingBench, upTo } from "../testing/recording-bench";

const bench = openRecordingBench();
type Meeting = Awaited<ReturnType<typeof bench.start>>;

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
  await meeting.recording.resume();
  await bench.control("speech", { close: 1006 });
  await meeting.until("reconnecting");
  await meeting.until("recording");
  await meeting.say(1);
  await vi.waitUntil(() => meeting.finals.length === 2);
});

it("pauses while it reconnects, and what was said until then still gets its words", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await meeting.say(1, 2);
  expect(meeting.recording.lifecycle).toBe("reconnecting");
  await meeting.recording.pause();
  expect(meeting.recording.lifecycle).toBe("paused");
  await meeting.say(3);
  await bench.endFaults();
  await meeting.recording.resume();
  await meeting.say(4);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual([0, 1, 2, 4]);
  expect(meeting.events).not.toContain("incomplete");
});

it.each([
  ["while it records", () => {}],
  [
    "while its connection is being replaced",
    ({ recording }: Meeting) => void recording.reconfigure({ sourceLanguage: "en" }),
  ],
])("pauses at once although no answer comes any more, %s", async (_, begin) => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, delay_ms: 9000 });
  begin(meeting);
  await meeting.say(2, 3);
  const pressedAt = performance.now();
  await meeting.recording.pause();
  expect(performance.now() - pressedAt).toBeLessThan(7000);
  expect(meeting.recording.lifecycle).toBe("paused");
  await bench.endFaults();
  await meeting.recording.resume();
  await meeting.say(4);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(5));
});

it("resumes without an answer, too, so that the next pause needn't wait for it", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, delay_ms: 9000 });
  await meeting.recording.pause();
  const pressedAt = performance.now();
  await meeting.recording.resume();
  await meeting.recording.pause();
  expect(performance.now() - pressedAt).toBeLessThan(7000);
  expect(meeting.recording.lifecycle).toBe("paused");
});

it("applies a language that was chosen just as the pause began", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  const pausing = meeting.recording.pause();
  await meeting.recording.reconfigure({
    translation: { mode: "one_way", sourceLanguage: null, targetLanguage: "en" },
    translationEnabled: true,
  });
  await pausing;
  await meeting.recording.resume();
  await meeting.say(1);
  await meeting.recording.stop();
  expect(meeting.finals.map(({ translated }) => Boolean(translated))).toEqual([false, true]);
});

it("holds what is said after the pause when the service can't be reached", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  await meeting.recording.pause();
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await meeting.recording.resume();
  await meeting.say(1, 2);
  expect(meeting.recording.lifecycle).toBe("reconnecting");
  await bench.endFaults();
  await meeting.until("recording");
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(3));
});

it("has what was said since the press when it is stopped before there is a connection", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  meeting.sources.interrupt("mic_ended");
  await bench.control("fault", { path: "stt/temp-key", delay_ms: 3000 });
  const resuming = meeting.recording.resume().catch(() => {});
  await meeting.until("connecting");
  await meeting.say(1, 2);
  expect(meeting.recording.lifecycle).toBe("connecting");
  await meeting.recording.stop({ acceptIncomplete: true });
  await resuming;
  expect(await meeting.stored()).toEqual(upTo(3));
});

it("goes on with the microphone when the computer's sound can't be had", async () => {
  const meeting = await bench.start({ mode: "pc-and-mic" });
  await meeting.say(0);
  meeting.sources.interrupt("display_ended");
  meeting.sources.systemAudio = "system_audio_missing";
  await meeting.recording.resume();
  expect(meeting.recording.connectionStatus).toEqual({ display: false, mic: true });
  await meeting.say(1);
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(await meeting.stored()).toEqual([0, 1]);
});
