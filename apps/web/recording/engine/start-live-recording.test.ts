// @vitest-environment node
import { abortAudioRecording, listAudioRecordings } from "@rurove/api-client/resources/audio-recordings";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { postTranscriptSegments } from "@rurove/api-client/resources/transcript";
import { expect, it, vi } from "vitest";
import { deliverKeptRecordings } from "./deliver-kept-recordings";
import { openKeptDatabase } from "./safekeeping/kept-database";
import { capture, openRecordingBench, sources, tap } from "./testing/recording-bench";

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

vi.mock(import("./capture/open-capture-sources"), () => ({
  async openCaptureSources(_mode, { retainedSource } = {}) {
    const session = capture();
    if (!retainedSource) await session.connectSource("mic");
    return session;
  },
}));

const bench = openRecordingBench(40);
const SENTENCE_MS = 2200;
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const keptNothing = async () => {
  const database = await openKeptDatabase();
  const count = (await database.count("sentences")) + (await database.count("sound"));
  database.close();
  return count === 0;
};
/** Another page knows nothing of what this one was doing. */
const deliverFromNewPage = async (memberId: string) => {
  vi.resetModules();
  const { deliverKeptRecordings: deliver } = await import("./deliver-kept-recordings");
  const { createApiClient } = await import("@rurove/api-client/create-client");
  return deliver(await bench.signIn(createApiClient), memberId);
};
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

it("lets go of the microphone when the recording can't begin", async () => {
  const { recording, sessionId } = await bench.start();
  recording.abort();
  await bench.control("fault", { path: "sessions/*/recording", times: 99, status: 409 });
  await expect(bench.start({ sessionId })).rejects.toMatchObject({ status: 409 });
  expect(tap.listener).toBeNull();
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

// Where all cores are busy, held sound may get no connection of its own in time, and rightly takes the live one.
it("transcribes a longer outage beside what is being said, and puts it in its place", {
  retry: 2,
}, async () => {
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
  const bySeq = meeting.finals.toSorted((one, other) => one.seq - other.seq);
  expect(bySeq.map(({ text }) => text)).toEqual(upTo(21).map((index) => `発言${index}。`));
  expect(meeting.events.filter((event) => event.startsWith("held"))).toEqual([
    "held holding",
    "held catching-up",
    "held null",
  ]);
});

it("transcribes what is held when the recording is stopped before the network is back", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("speech", { refuse_ms: 1500 });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 5);
  expect(meeting.recording.lifecycle).toBe("reconnecting");
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(6));
});

it.each([
  ["a source ends", () => sources.interrupt("mic_ended")],
  [
    "another page takes the recording",
    async (id: string) => {
      await bench.control("recorder", { id, do: "take" });
      await bench.endFaults();
    },
  ],
])("transcribes what is held when %s before the network is back, and it goes on here", async (_, end) => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 3);
  await end(meeting.sessionId);
  await meeting.until("interrupted");
  await bench.endFaults();
  await bench.control("recorder", { id: meeting.sessionId, do: "silence" });
  await meeting.recording.resume();
  await meeting.say(4);
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(await meeting.stored()).toEqual(upTo(5));
});

it("still has what is held when a stop that failed for want of the network is repeated", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 3);
  const now = performance.now.bind(performance);
  vi.spyOn(performance, "now").mockImplementation(() => now() * 20);
  await expect(meeting.recording.stop()).rejects.toThrow();
  await bench.endFaults();
  await meeting.recording.stop();
  vi.restoreAllMocks();
  expect(await meeting.stored()).toEqual(upTo(4));
});

it("keeps what is said while it reconnects after a sleep, at its new time", async () => {
  const SLEEP_MS = 60_000;
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("speech", { refuse_ms: 500 });
  const now = performance.now.bind(performance);
  vi.spyOn(performance, "now").mockImplementation(() => now() + SLEEP_MS);
  await meeting.say(2, 8);
  await meeting.until("recording");
  await meeting.say(9);
  await meeting.recording.stop({ acceptIncomplete: true });
  vi.restoreAllMocks();
  expect(meeting.events).toContain("recording_lease_reconnecting");
  expect(await meeting.stored()).toEqual(upTo(10));
  const starts = meeting.finals.map(({ tStartMs }) => tStartMs ?? 0).toSorted((one, other) => one - other);
  expect(starts.findIndex((start) => start > SLEEP_MS)).toBe(2);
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

it("misses nothing when the connection breaks right after a pause", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await meeting.recording.pause();
  await meeting.recording.resume();
  const saying = meeting.say(2, 4);
  await bench.control("speech", { close: 1006 });
  await saying;
  await meeting.until("recording");
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(await meeting.stored()).toEqual(upTo(5));
  expect(meeting.events).not.toContain("incomplete");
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

it("cuts no sentence in two when the translation is changed while it catches up", async () => {
  const translation = { mode: "one_way", sourceLanguage: null, targetLanguage: "en" } as const;
  // Where a cut would fall is a matter of chance.
  for (let round = 0; round < 4; round++) {
    const meeting = await bench.start();
    await meeting.say(0, 1);
    await bench.control("fault", { path: "stt/temp-key", delay_ms: 600 });
    await bench.control("speech", { close: 1006 });
    const saying = meeting.say(2, 11);
    await vi.waitUntil(() => meeting.events.includes("reconnecting"));
    await meeting.until("recording");
    await meeting.recording.reconfigure({ translation, translationEnabled: true });
    await saying;
    await meeting.recording.stop();
    expect(await meeting.stored()).toEqual(upTo(12));
  }
});

it("goes on with the computer's sound when the microphone is gone", async () => {
  const meeting = await bench.start({ mode: "pc-and-mic" });
  await meeting.say(0);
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
  sources.interrupt("mic_ended");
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

it("keeps on this computer what a killed page could not send, and sends it when the recording goes on", async () => {
  const killed = await bench.start({ memberId: "misaki" });
  await killed.say(0, 2);
  await killed.until("recording");
  await vi.waitUntil(async () => (await killed.stored()).length === 3);
  await bench.control("fault", { path: "transcript/segments", times: 999, status: 503 });
  await killed.say(3, 4);
  killed.kill();
  await bench.control("recorder", { id: killed.sessionId, do: "silence" });
  await bench.endFaults();

  const next = await bench.start({ memberId: "misaki", sessionId: killed.sessionId });
  expect(next.events).toContain("incomplete");
  await next.say(5, 6);
  await next.recording.stop({ acceptIncomplete: true });
  expect(await next.stored()).toEqual(upTo(7));
});

it.each([
  ["are sent while the other still records", "deliver"],
  ["come with the recording that goes on here again", "resume"],
])("when another device has gone on, the sentences of a killed page %s", async (_, way) => {
  const killed = await bench.start({ memberId: "misaki" });
  const { sessionId } = killed;
  await killed.say(0, 1);
  await vi.waitUntil(async () => (await killed.stored()).length === 2);
  const path = "transcript/segments";
  await bench.control("fault", { path, times: 1, cut: "after" });
  await killed.say(2);
  await vi.waitUntil(async () => (await killed.stored()).length === 3);
  await bench.control("fault", { path, times: 999, status: 503 });
  await killed.say(3, 4);
  killed.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  await bench.endFaults();

  const other = await bench.start({ sessionId });
  await other.say(5, 6);
  await vi.waitUntil(async () => (await other.stored()).length >= 5);
  let last = other;
  if (way === "deliver") {
    const end = await deliverFromNewPage("misaki");
    await vi.waitUntil(keptNothing);
    end();
  } else {
    other.kill();
    await bench.control("recorder", { id: sessionId, do: "silence" });
    last = await bench.start({ memberId: "misaki", sessionId });
  }
  await last.say(7);
  await last.recording.stop({ acceptIncomplete: true });
  const stored = await last.stored();
  expect(stored.toSorted((one, two) => one - two)).toEqual(upTo(8));
  expect(stored.at(-1)).toBe(7);
});

it("doesn't send a sentence twice that the recording is just about to send", async () => {
  const killed = await bench.start({ memberId: "misaki" });
  const { sessionId } = killed;
  await bench.control("fault", { path: "transcript/segments", times: 999, status: 503 });
  await killed.say(0, 1);
  killed.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const next = await bench.start({ memberId: "misaki", sessionId });
  await bench.endFaults();
  const end = deliverKeptRecordings(await bench.signIn(), "misaki");
  await next.say(2);
  await next.recording.stop({ acceptIncomplete: true });
  end();
  expect(await next.stored()).toEqual(upTo(3));
});

it("sends what a recording has left behind without a new sign-in", async () => {
  const later = globalThis.setTimeout;
  const soon = (work: () => void, ms?: number, ...more: []) => later(work, ms === 60_000 ? 500 : ms, ...more);
  vi.spyOn(globalThis, "setTimeout").mockImplementation(soon as typeof setTimeout);
  const meeting = await bench.start({ memberId: "misaki" });
  const end = deliverKeptRecordings(await bench.signIn(), "misaki");
  await bench.control("fault", { path: "transcript/segments", times: 999, status: 503 });
  await meeting.say(0);
  meeting.recording.abort();
  await pause(300);
  await bench.endFaults();
  await vi.waitUntil(async () => (await meeting.stored()).length === 1);
  end();
  vi.restoreAllMocks();
});

it("keeps a sentence that still waits for its translation", async () => {
  const killed = await bench.start({
    memberId: "misaki",
    translation: { mode: "one_way", sourceLanguage: null, targetLanguage: "en" },
    translationEnabled: true,
  });
  await killed.say(0);
  const database = await openKeptDatabase();
  await vi.waitUntil(async () => await database.count("sentences"));
  database.close();
  // Sent as it is, it would never get its translation.
  const end = deliverKeptRecordings(await bench.signIn(), "misaki");
  await pause(300);
  end();
  expect(await killed.stored()).toEqual([]);
  killed.kill();
  await bench.control("recorder", { id: killed.sessionId, do: "silence" });

  const next = await bench.start({ memberId: "misaki", sessionId: killed.sessionId });
  await next.say(1);
  await next.recording.stop({ acceptIncomplete: true });
  expect(await next.stored()).toEqual([0, 1]);
});

/** What was said last is nowhere but in the sound that it has kept. */
const killInOutage = async () => {
  const killed = await bench.start({ memberId: "misaki", saveAudio: true });
  await killed.say(0, 1);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  const saying = killed.say(2, 6);
  await pause(20);
  await bench.control("speech", { close: 1006 });
  await saying;
  expect(killed.recording.lifecycle).toBe("reconnecting");
  killed.kill();
  await bench.endFaults();
  await bench.control("recorder", { id: killed.sessionId, do: "silence" });
  return killed;
};

it.each([
  ["at once", async () => {}],
  [
    "after the sound was sent",
    async (sessionId: string) => {
      const end = await deliverFromNewPage("misaki");
      await vi.waitUntil(async () => (await bench.savedSound(sessionId)).length === 1);
      const client = await bench.signIn();
      await vi.waitUntil(async () => (await getRecordingState(client, sessionId)).transcript_incomplete);
      end();
    },
  ],
])("has the words of an outage in which the page was killed when it goes on %s", async (_, meanwhile) => {
  const { sessionId } = await killInOutage();
  await meanwhile(sessionId);

  const next = await bench.start({ memberId: "misaki", saveAudio: true, sessionId });
  await next.say(7);
  await vi.waitUntil(async () => (await next.stored()).length === 8);
  expect(next.events).toContain("held catching-up");
  next.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const last = await bench.start({ memberId: "misaki", saveAudio: true, sessionId });
  await last.say(8);
  await last.recording.stop({ acceptIncomplete: true });
  expect(await last.stored()).toEqual(upTo(9));
  // What has its words isn't listened to again.
  expect(last.events).not.toContain("held catching-up");
  const end = await deliverFromNewPage("misaki");
  await vi.waitUntil(keptNothing);
  end();
});

it.each([
  ["nothing", 3],
  ["more", 4],
])("has the words that an outage still lacked when %s was said and the page was killed", async (_, last) => {
  const killed = await bench.start({ memberId: "misaki", saveAudio: true });
  const path = "sessions/*/recording";
  await killed.say(0, 1);
  await bench.control("fault", { path, times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await killed.say(2, 3);
  sources.interrupt("mic_ended");
  await killed.until("interrupted");
  await bench.endFaults();
  await bench.control("fault", { path, body: { reason: "reconnect_held" }, times: 999, status: 503 });
  await killed.recording.resume();
  await killed.say(4, last);
  await vi.waitUntil(async () => (await killed.stored()).length === last - 1);
  expect(await killed.stored()).not.toContain(2);
  killed.kill();
  await bench.endFaults();
  await bench.control("recorder", { id: killed.sessionId, do: "silence" });

  const next = await bench.start({ memberId: "misaki", saveAudio: true, sessionId: killed.sessionId });
  await next.say(last + 1);
  await next.recording.stop({ acceptIncomplete: true });
  expect(await next.stored()).toEqual(upTo(last + 2));
});

it("has the words of an outage in their place when another device has gone on before they came", async () => {
  const { sessionId } = await killInOutage();
  const other = await bench.start({ sessionId, saveAudio: true });
  await other.say(7, 8);
  await vi.waitUntil(async () => (await other.stored()).includes(8));
  other.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const last = await bench.start({ memberId: "misaki", saveAudio: true, sessionId });
  await last.say(9);
  await last.recording.stop({ acceptIncomplete: true });
  expect(await last.stored()).toEqual(upTo(10));
});

const SECOND_BYTES = 32_000;

it.each([
  ["goes on where it was", ""],
  ["begins anew when the service has given the recording up", "given up"],
  ["leaves that of another device alone", "elsewhere"],
])("saves the sound of a killed page at the next sign-in, and %s", async (_, fate) => {
  const killed = await bench.start({ memberId: "misaki", saveAudio: true });
  await killed.say(0, 9);
  killed.kill();
  const client = await bench.signIn();
  const [recording] = await listAudioRecordings(client, killed.sessionId);
  if (fate === "given up") await abortAudioRecording(client, recording?.id ?? "");
  const others: Buffer[] = [];
  if (fate === "elsewhere") {
    await bench.control("recorder", { id: killed.sessionId, do: "silence" });
    const other = await bench.start({ sessionId: killed.sessionId, saveAudio: true });
    await other.say(10);
    await other.recording.stop({ acceptIncomplete: true });
    await other.recording.finalizeAudio?.();
    others.push(other.heard());
  }

  const endOther = await deliverFromNewPage("somebody else");
  await pause(300);
  expect(await bench.savedSound(killed.sessionId)).toEqual(others);
  endOther();
  const end = await deliverFromNewPage("misaki");
  await vi.waitUntil(async () => (await bench.savedSound(killed.sessionId)).length > others.length);
  end();
  const [saved, ...rest] = await bench.savedSound(killed.sessionId);
  expect(rest).toEqual(others);
  const heard = killed.heard();
  expect(heard.length - (saved?.length ?? 0)).toBeLessThanOrEqual(SECOND_BYTES);
  expect(saved?.equals(heard.subarray(0, saved.length))).toBe(true);
});

it("goes on where a recorder ended that said farewell", async () => {
  const first = await bench.start();
  const { sessionId } = first;
  await first.say(0, 1);
  await vi.waitUntil(async () => (await first.stored()).length === 2);
  first.recording.abort();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const next = await bench.start({ sessionId });
  await next.say(2);
  await next.recording.stop({ acceptIncomplete: true });
  expect(next.finals[0]?.tStartMs).toBeLessThan(3 * SENTENCE_MS);
});

it("keeps no sound of a meeting that was left or saved", async () => {
  const database = await openKeptDatabase();
  // Killed pages have left theirs.
  await Promise.all([database.clear("sound"), database.clear("slices")]);
  const left = await bench.start({ memberId: "misaki", saveAudio: true });
  await left.say(0, 1);
  left.recording.abort();
  const saved = await bench.start({ memberId: "misaki", saveAudio: true });
  await saved.say(0, 1);
  await saved.recording.stop();
  await saved.recording.finalizeAudio?.();
  expect([await database.count("sound"), await database.count("slices")]).toEqual([0, 0]);
  database.close();
  expect((await bench.savedSound(saved.sessionId)).map(({ length }) => length)).toEqual([
    saved.heard().length,
  ]);
});

it("gives held sound its words although every second request fails, and while it can't, the stop isn't over", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("speech", { refuse_ms: 600_000 });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 5);
  const now = performance.now.bind(performance);
  const clock = vi.spyOn(performance, "now").mockImplementation(() => now() * 20);
  // The service itself is there, only nobody understands what was said.
  await expect(meeting.recording.stop({ acceptIncomplete: true })).rejects.toThrow("transcript_save_failed");
  clock.mockRestore();
  await bench.control("speech", { refuse_ms: 0 });
  for (const path of ["sessions/*/recording", "stt/temp-key", "transcript/segments"])
    for (let time = 0; time < 20; time++) {
      await bench.control("fault", { path, status: 500 });
      await bench.control("fault", { path });
    }
  await meeting.recording.stop();
  await bench.endFaults();
  expect(await meeting.stored()).toEqual(upTo(6));
});

it("misses nothing, and doesn't say so either, when the service goes down during a pause", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  // So short before the pause that nobody knows yet whether it is over.
  await meeting.begin(2);
  await meeting.recording.pause();
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await meeting.until("interrupted");
  await bench.endFaults();
  await meeting.recording.resume();
  await meeting.say(3, 4);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(5));
  expect(meeting.events).not.toContain("incomplete");
});
