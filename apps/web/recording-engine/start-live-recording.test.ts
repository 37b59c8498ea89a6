// @vitest-environment node
import { postTranscriptSegments } from "@rurove/api-client/resources/transcript";
import { expect, it, vi } from "vitest";
import { beginMeeting, openRecordingBench, upTo } from "./testing/recording-bench";
import { openSpokenSound } from "./testing/spoken-sound";

const bench = openRecordingBench();
const SENTENCE_MS = 2200;

it("saves what is said, once and in order, with its times", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 5);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(6));
  expect(meeting.events).toEqual(["recording", "stopped"]);
  for (const [index, { tStartMs }] of meeting.finals.entries())
    expect(Math.abs((tStartMs ?? -1000) - index * SENTENCE_MS)).toBeLessThan(400);
});

it("has all that was said while a slow service still prepared the recording", async () => {
  // More than a connection takes in one go
  const meeting = await bench.start({ saveAudio: true }, 8);
  await meeting.say(8, 9);
  await meeting.recording.stop();
  await meeting.recording.finalizeAudio?.();
  expect(await meeting.stored()).toEqual(upTo(10));
  expect(meeting.events).not.toContain("reconnecting");
  expect(meeting.finals[0]?.tStartMs).toBeLessThan(400);
  expect(await bench.savedSound(meeting.sessionId)).toEqual([meeting.heard()]);
});

it("begins at the first press although every second request fails", async () => {
  const recorderId = "in a bad network";
  const { id: sessionId } = await beginMeeting(await bench.signIn(), recorderId);
  for (let time = 0; time < 20; time++) {
    await bench.control("fault", { path: "sessions/*/recording", status: 503 });
    await bench.control("fault", { path: "sessions/*/recording" });
  }
  const meeting = await bench.start({ sessionId, recorderId });
  await bench.endFaults();
  await meeting.say(0);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual([0]);
});

it("lets go of the microphone when the recording can't begin", async () => {
  const { recording, sessionId } = await bench.start();
  recording.abort();
  await bench.control("fault", { path: "sessions/*/recording", times: 99, status: 409 });
  const sound = openSpokenSound();
  const { tap } = sound;
  await expect(bench.start({ sessionId }, 0, sound)).rejects.toMatchObject({ status: 409 });
  expect(tap.listener).toBeNull();
});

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
  expect(meeting.events).toEqual(["recording", "pausing", "paused", "connecting", "recording", "stopped"]);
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

it("translates no more once the service refuses it, and goes on", async () => {
  const translation = { mode: "one_way", sourceLanguage: null, targetLanguage: "en" } as const;
  const meeting = await bench.start({ translation, translationEnabled: true });
  await meeting.say(0);
  await bench.control("speech", { deny_translation: true });
  // The service says so when it saves what was said.
  await meeting.say(1, 9);
  await vi.waitUntil(() => meeting.events.includes("translation revoked"));
  await meeting.say(10);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(11));
  expect([0, -1].map((index) => Boolean(meeting.finals.at(index)?.translated))).toEqual([true, false]);
});

it("keeps its connection, and with it the speakers, when the service refuses a translation that nobody asked for", async () => {
  const meeting = await bench.start();
  await bench.control("speech", { deny_translation: true });
  await meeting.say(0, 12);
  await meeting.recording.stop();
  expect(new Set(meeting.finals.map(({ speaker }) => speaker))).toEqual(new Set(["1"]));
  expect(meeting.events).not.toContain("translation revoked");
});

it("goes on with the computer's sound when the microphone is gone", async () => {
  const meeting = await bench.start({ mode: "pc-and-mic" });
  await meeting.say(0);
  const { sources } = meeting;
  sources.microphone = "mic_not_found";
  sources.interrupt("mic_ended");
  await meeting.recording.resume();
  sources.microphone = "ready";
  await meeting.say(1);
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(await meeting.stored()).toEqual([0, 1]);
  expect(meeting.events).toContain("mic_not_found");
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

it("goes on although a sign of life gets lost while a slow service prepares the connection", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  meeting.sources.interrupt("mic_ended");
  await bench.control("fault", {
    path: "sessions/*/recording",
    body: { action: "heartbeat" },
    times: 99,
    status: 503,
  });
  await bench.control("fault", { path: "stt/temp-key", delay_ms: 5500 });
  await meeting.recording.resume();
  await meeting.say(1);
  await bench.endFaults();
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(await meeting.stored()).toEqual([0, 1]);
});

it("tells when another page has taken the recording", async () => {
  const meeting = await bench.start();
  await bench.control("recorder", { id: meeting.sessionId, do: "take" });
  await bench.control("speech", { close: 1006 });
  await meeting.until("interrupted");
  expect(meeting.events.slice(-2)).toEqual(["recognition_interrupted", "recording_control_refused"]);
});

it("saves what was said until another page has taken the recording", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  await bench.control("recorder", { id: meeting.sessionId, do: "take" });
  await meeting.begin(1);
  await meeting.until("interrupted");
  await vi.waitUntil(async () => (await meeting.stored()).length === 2);
  expect(await meeting.stored()).toEqual([0, 1]);
});

/** Another page has taken the recording, and saves a sentence of its own under this number. */
const sayElsewhere = async (sessionId: string, seq: number) => {
  const times = { t_start_ms: 9000, t_end_ms: 9900, source_language_durations: null };
  await postTranscriptSegments(await bench.signIn(), {
    session_id: sessionId,
    recorder_id: "another-page",
    segments: [{ ...times, seq, speaker_key: "1", text_ja: "発言30。", text_translated: null }],
  });
};

it("takes a recording back without touching what another page has saved meanwhile", async () => {
  const meeting = await bench.start();
  const { sessionId } = meeting;
  await meeting.say(0, 1);
  await vi.waitUntil(async () => (await meeting.stored()).length === 2);
  await bench.control("recorder", { id: sessionId, do: "take" });
  await meeting.say(2);
  await vi.waitUntil(() => meeting.finals.length === 3);
  await bench.control("speech", { close: 1006 });
  await meeting.until("interrupted");
  await sayElsewhere(sessionId, 2);
  await bench.control("recorder", { id: sessionId, do: "silence" });
  await meeting.recording.resume();
  await meeting.say(3);
  await meeting.recording.stop({ acceptIncomplete: true });
  expect((await meeting.stored()).toSorted((one, other) => one - other)).toEqual([0, 1, 2, 3, 30]);
});

it("stops without touching what another page has saved while the network was lost", async () => {
  const meeting = await bench.start();
  const { sessionId } = meeting;
  await meeting.say(0, 1);
  await vi.waitUntil(async () => (await meeting.stored()).length === 2);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 3);
  await bench.control("recorder", { id: sessionId, do: "take" });
  await sayElsewhere(sessionId, 2);
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const stopping = meeting.recording.stop({ acceptIncomplete: true });
  await bench.endFaults();
  await stopping;
  expect((await meeting.stored()).toSorted((one, other) => one - other)).toEqual([0, 1, 2, 3, 30]);
});
