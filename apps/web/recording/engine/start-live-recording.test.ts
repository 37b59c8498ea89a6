// @vitest-environment node
import { expect, it, vi } from "vitest";
import { openRecordingBench, tap } from "./testing/recording-bench";

vi.mock(import("./pcm/start-pcm-capture"), async (original) => ({
  ...(await original()),
  startPcmCapture(_stream, onPcm) {
    tap.listener = onPcm;
    tap.samples = 0;
    return {
      stop() {
        tap.listener = null;
      },
    };
  },
}));

const bench = openRecordingBench(40);
const SENTENCE_MS = 2200;
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index);

it("saves what is said, once and in order, with its times", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 5);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(6));
  expect(meeting.events).toEqual(["recording", "stopped"]);
  for (const [index, { tStartMs }] of meeting.finals.entries())
    expect(Math.abs((tStartMs ?? -1000) - index * SENTENCE_MS)).toBeLessThan(400);
});

it("loses and doubles nothing when connections break, whenever that is", async () => {
  const meeting = await bench.start();
  for (const [first, last] of [
    [0, 2],
    [3, 5],
    [6, 9],
  ] as const) {
    const saying = meeting.say(first, last);
    await pause(150);
    await bench.control("speech", { close: 1006 });
    await saying;
  }
  await meeting.until("recording");
  await meeting.say(10, 11);
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(await meeting.stored()).toEqual(upTo(12));
  expect(meeting.events).not.toContain("incomplete");
});

it("transcribes a longer outage beside what is being said, and puts it in its place", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("speech", { refuse_ms: 1500 });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 16);
  await meeting.until("recording");
  await meeting.say(17, 20);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(21));
  expect(meeting.finals.some(({ backfilled }) => backfilled)).toBe(true);
  expect(meeting.events.filter((event) => event.startsWith("held"))).toEqual([
    "held holding",
    "held catching-up",
    "held null",
  ]);
}, 30_000);

it("sends again what the service has taken but not answered", async () => {
  const meeting = await bench.start();
  for (const path of ["transcript/segments", "sessions/*/recording"])
    await bench.control("fault", { path, times: 2, cut: "after" });
  await meeting.say(0, 7);
  await meeting.recording.stop().catch(() => meeting.recording.stop());
  expect(await meeting.stored()).toEqual(upTo(8));
});

it("hears nothing during a pause, and goes on with the same connection", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await meeting.recording.pause();
  await meeting.say(2, 4);
  await meeting.recording.resume();
  await meeting.say(5, 6);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual([0, 1, 5, 6]);
  expect(meeting.events).toEqual(["recording", "pausing", "paused", "recording", "stopped"]);
});

it("changes the translation between two sentences", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 2);
  const translation = { mode: "one_way", sourceLanguage: null, targetLanguage: "en" } as const;
  const changing = meeting.recording.reconfigure({ translation, translationEnabled: true });
  await meeting.say(3, 5);
  await changing;
  await meeting.say(6, 8);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(9));
  expect(meeting.finals.at(-1)?.translated).toBeTruthy();
});

it("ends with what it has when the minutes run out", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 2);
  await bench.control("grace", { email: "misaki.sato@komorebi.example", minutes: 0 });
  await bench.control("speech", { close: 1006 });
  await meeting.until("interrupted");
  expect(meeting.events).toContain("stt_grace_ended");
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(await meeting.stored()).toEqual(upTo(3));
});

it("tells when another page has taken the recording", async () => {
  const meeting = await bench.start();
  await bench.control("recorder", { id: meeting.sessionId, do: "take" });
  await bench.control("speech", { close: 1006 });
  await meeting.until("interrupted");
  expect(meeting.events.slice(-2)).toEqual(["recognition_interrupted", "recording_control_refused"]);
});

it("keeps on this computer what a killed page could not send, and sends it when the recording goes on", async () => {
  const killed = await bench.start({ memberId: "misaki" });
  await killed.say(0, 2);
  await killed.until("recording");
  await vi.waitUntil(async () => (await killed.stored()).length === 3, { timeout: 5000 });
  await bench.control("fault", { path: "transcript/segments", times: 999, status: 503 });
  await killed.say(3, 4);
  killed.kill();
  await bench.control("recorder", { id: killed.sessionId, do: "silence" });
  await bench.endFaults();

  const next = await bench.start({ memberId: "misaki", sessionId: killed.sessionId });
  await next.say(5, 6);
  await next.recording.stop({ acceptIncomplete: true });
  expect(await next.stored()).toEqual(upTo(7));
});
