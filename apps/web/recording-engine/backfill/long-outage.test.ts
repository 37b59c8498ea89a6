// @vitest-environment node
import { abortAudioRecording, listAudioRecordings } from "@rurove/api-client/resources/audio-recordings";
import { afterEach, expect, it, onTestFinished, vi } from "vitest";
import { openKeptDatabase } from "../../kept-here/kept-database";
import { fullDisk, MISAKI, openRecordingBench, pause, upTo } from "../testing/recording-bench";
import { SENTENCE_MS, TONES } from "../testing/spoken-sound";

const bench = openRecordingBench();

/** Everything but signing in. */
const cutOff = async () => {
  await bench.control("fault", { path: "auth/**", times: 9999, answer: {} });
  await bench.control("fault", { path: "**", times: 9999, cut: "before" });
  await bench.control("speech", { refuse_ms: 600_000 });
  await bench.control("speech", { close: 1006 });
};
const comeBack = async () => {
  await bench.endFaults();
  await bench.control("speech", { refuse_ms: 0 });
  window.dispatchEvent(new Event("online"));
};

/** The engine's timers run so many times as fast. */
const HURRY = 20;
const hurryTimers = () => {
  const interval = setInterval;
  vi.spyOn(globalThis, "setInterval").mockImplementation(((work: () => void, ms: number) =>
    interval(work, ms / HURRY)) as typeof setInterval);
};
afterEach(() => void vi.restoreAllMocks());

it("has every word of fifty minutes without the service, through a killed page and another organisation", async () => {
  hurryTimers();
  const middle = Math.round((25 * 60_000) / SENTENCE_MS);
  const end = 2 * middle;
  const first = await bench.start({ owner: MISAKI, saveAudio: true });
  const { sessionId } = first;
  await first.say(0, 1);
  await cutOff();
  await first.hurry(2, middle - 1);
  expect(first.events).not.toContain("incomplete");
  first.kill();
  const endElsewhere = await bench.deliverFromNewPage({ ...MISAKI, orgId: "larkfield" });
  await pause(500);
  endElsewhere();

  await comeBack();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const next = await bench.start({ owner: MISAKI, saveAudio: true, sessionId });
  await next.say(middle % TONES);
  await vi.waitUntil(() => next.finals.length > 10);
  // Not even the first part has all its words yet.
  await cutOff();
  expect(next.finals.length).toBeLessThan(middle - 2);
  await next.hurry(middle + 1, end - 1);
  await comeBack();
  await next.until("recording");
  await next.recording.stop({ acceptIncomplete: true });
  await next.recording.finalizeAudio?.();
  expect(await bench.stored(sessionId)).toEqual(upTo(end).map((line) => line % TONES));

  const endDelivery = await bench.deliverFromNewPage(MISAKI);
  onTestFinished(endDelivery);
  // On a busy machine a request may fail, and the next try comes a minute later.
  await vi.waitUntil(async () => (await bench.savedSound(sessionId)).length === 2, { timeout: 100_000 });
  const [fromFirst, fromNext] = await bench.savedSound(sessionId);
  // Of its last second a killed page may have written nothing.
  expect(first.heard().length - (fromFirst?.length ?? 0)).toBeLessThan(32_000);
  expect(fromFirst?.equals(first.heard().subarray(0, fromFirst.length))).toBe(true);
  expect(fromNext?.equals(next.heard())).toBe(true);
});

it("has every word although the speech service is in trouble for a while after an outage of 49 minutes", async () => {
  hurryTimers();
  const clock = performance.now.bind(performance);
  const start = clock();
  vi.spyOn(performance, "now").mockImplementation(() => start + HURRY * (clock() - start));
  const lines = Math.round((49 * 60_000) / SENTENCE_MS);
  const meeting = await bench.start({ owner: MISAKI, saveAudio: true });
  await meeting.say(0, 1);
  await cutOff();
  await meeting.hurry(2, lines - 1);
  // Who speaks now is heard. Of the others none gets through at first, and then every second one.
  let opened = 0;
  const isRefused = () => {
    if (meeting.recording.lifecycle === "reconnecting") return false;
    opened += 1;
    return opened < 8 || opened % 2 === 0;
  };
  const Socket = WebSocket;
  vi.stubGlobal("WebSocket", function open(url: string) {
    return new Socket(isRefused() ? "ws://127.0.0.1:1" : url);
  });
  Object.assign(WebSocket, { OPEN: Socket.OPEN });
  await comeBack();
  await meeting.until("recording");
  await vi.waitUntil(() => opened > 8);
  await meeting.recording.stop();
  vi.stubGlobal("WebSocket", Socket);
  expect(await meeting.stored()).toEqual(upTo(lines).map((line) => line % TONES));
});

it("has the words no faster than the service saves them", async () => {
  hurryTimers();
  const meeting = await bench.start({ owner: MISAKI, saveAudio: true });
  await meeting.say(0, 1);
  await cutOff();
  await meeting.hurry(2, 500);
  await comeBack();
  await bench.control("fault", { path: "transcript/segments", times: 9999, delay_ms: 2000 });
  await meeting.until("recording");
  await vi.waitUntil(() => meeting.finals.length > 150);
  await bench.endFaults();
  await meeting.recording.stop();
  // With 500 the recording would be interrupted.
  expect(Math.max(...meeting.unsaved)).toBeLessThan(200);
  expect(await meeting.stored()).toHaveLength(501);
});

it("delivers the sound of more than an hour, and says that it will have no words", async () => {
  const meeting = await bench.start({ owner: MISAKI, saveAudio: true });
  const { sessionId } = meeting;
  await meeting.say(0, 1);
  await vi.waitUntil(async () => (await meeting.stored()).length === 2);
  await cutOff();
  await meeting.hurry(2, 30);
  // The service has given up both.
  await bench.control("recorder", { id: sessionId, do: "abandon" });
  await comeBack();
  const client = await bench.signIn();
  const [recording] = await listAudioRecordings(client, sessionId);
  await abortAudioRecording(client, recording?.id ?? "");
  await meeting.until("interrupted");
  expect(meeting.events).toContain("recording_control_refused");
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(meeting.events).toContain("incomplete");
  await meeting.recording.finalizeAudio?.();
  expect(await meeting.stored()).toEqual([0, 1]);
  const [sound] = await bench.savedSound(sessionId);
  expect(sound?.equals(meeting.heard())).toBe(true);
});

it("needs the disk also where no sound is to be saved, and leaves nothing there", async () => {
  hurryTimers();
  const lines = Math.round((12 * 60_000) / SENTENCE_MS);
  const meeting = await bench.start({ owner: MISAKI });
  await meeting.say(0, 1);
  await cutOff();
  await meeting.hurry(2, lines - 1);
  await comeBack();
  await meeting.until("recording");
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(lines).map((line) => line % TONES));
  await vi.waitUntil(async () => (await (await openKeptDatabase()).count("slices")) === 0);
});

it("says at once when there is no room for what is said, and goes on as soon as there is", async () => {
  hurryTimers();
  const minutes = (count: number) => Math.round((count * 60_000) / SENTENCE_MS);
  const meeting = await bench.start({ owner: MISAKI, saveAudio: true });
  await meeting.say(0, 1);
  await cutOff();
  await meeting.hurry(2, minutes(2));
  const makeRoom = fullDisk();
  await meeting.hurry(minutes(2) + 1, minutes(6));
  expect(meeting.events).not.toContain("held full");
  await meeting.hurry(minutes(6) + 1, minutes(9));
  const told = () => meeting.events.filter((event) => /^held|incomplete/.test(event));
  expect(told()).toEqual(["held holding", "held full", "incomplete"]);
  makeRoom();
  await meeting.hurry(minutes(9) + 1, minutes(10));
  expect(told().at(-1)).toBe("held holding");
  await meeting.hurry(minutes(10) + 1, minutes(16));
  await comeBack();
  await meeting.until("recording");
  await meeting.recording.stop({ acceptIncomplete: true });
  const lines = [...upTo(minutes(6)), ...upTo(minutes(16) + 1).slice(minutes(10))].map(
    (line) => line % TONES,
  );
  const stored = await meeting.stored();
  expect(stored.slice(0, minutes(6))).toEqual(lines.slice(0, minutes(6)));
  expect(stored.slice(-minutes(6))).toEqual(lines.slice(-minutes(6)));
});
