// @vitest-environment node
import { abortAudioRecording, listAudioRecordings } from "@rurove/api-client/resources/audio-recordings";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { expect, it, vi } from "vitest";
import { openKeptDatabase } from "../../kept-here/kept-database";
import { findUnkeptSince } from "../../kept-here/unkept-since";
import {
  beginMeeting,
  fullDisk,
  keptNothing,
  MISAKI,
  openRecordingBench,
  pause,
  slowDisk,
  upTo,
} from "../testing/recording-bench";

import { SENTENCE_MS } from "../testing/spoken-sound";

const bench = openRecordingBench();

/** What was said last is nowhere but in the sound that it has kept. */
const killInOutage = async (meeting = {}) => {
  const killed = await bench.start({ owner: MISAKI, saveAudio: true, ...meeting });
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

it("has the words of an outage in which the page was killed when it goes on", async () => {
  const { sessionId } = await killInOutage();
  const next = await bench.start({ owner: MISAKI, saveAudio: true, sessionId });
  await next.say(7);
  await vi.waitUntil(async () => (await next.stored()).length === 8);
  expect(next.events).toContain("held catching-up");
  next.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const last = await bench.start({ owner: MISAKI, saveAudio: true, sessionId });
  await last.say(8);
  await last.recording.stop({ acceptIncomplete: true });
  expect(await last.stored()).toEqual(upTo(9));
  // What has its words isn't listened to again.
  expect(last.events).not.toContain("held catching-up");
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(keptNothing);
  end();
});

it.each([
  ["has the words of an outage in which the page was killed, although nobody goes on with it", "", upTo(7)],
  ["says what is missing once the service has ended the meeting", "abandon", upTo(2)],
])("%s", async (_, fate, words) => {
  const { sessionId } = await killInOutage();
  if (fate) await bench.control("recorder", { id: sessionId, do: fate });
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(async () => (await bench.savedSound(sessionId)).length === 1);
  end();
  expect(await bench.stored(sessionId)).toEqual(words);
  const { transcript_incomplete, lease_active } = await getRecordingState(await bench.signIn(), sessionId);
  expect(transcript_incomplete).toBe(words.length < 7);
  // The member can go on with it at any time.
  expect(lease_active).toBe(false);
});

it.each(["goes on", "doesn't go on"])(
  "says from when on words are missing when neither service nor disk took them, the page was killed and its member %s",
  async (way) => {
    const killed = await bench.start({ owner: MISAKI, saveAudio: true });
    const { sessionId } = killed;
    await killed.say(0, 1);
    await vi.waitUntil(async () => (await killed.stored()).length === 2);
    const makeRoom = fullDisk();
    await killed.say(2);
    await vi.waitUntil(async () => (await killed.stored()).length === 3);
    // As long as the service hears it, nobody needs the disk.
    expect(killed.events).not.toContain("unkept");
    await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
    await bench.control("speech", { close: 1006 });
    await killed.say(3, 5);
    expect(killed.events).toContain("unkept");
    killed.kill();
    makeRoom();
    await bench.endFaults();
    await bench.control("recorder", { id: sessionId, do: "silence" });

    const sinceMs = await findUnkeptSince(await bench.signIn(), sessionId);
    expect(sinceMs).toBeGreaterThan(2 * SENTENCE_MS);
    expect(sinceMs).toBeLessThan(3 * SENTENCE_MS + 1000);
    if (way === "goes on") {
      const next = await bench.start({ owner: MISAKI, saveAudio: true, sessionId });
      expect(next.events).toContain("incomplete");
    } else {
      const client = await bench.signIn();
      const end = await bench.deliverFromNewPage(MISAKI);
      await vi.waitUntil(async () => (await getRecordingState(client, sessionId)).transcript_incomplete);
      end();
    }
  },
);

it("has the words before and after a second that can't be read", async () => {
  const { sessionId } = await killInOutage();
  const database = await openKeptDatabase();
  const slices = await database.getAll("slices");
  for (const slice of [slices[7], slices.at(-1)])
    await database.put("slices", { ...slice, pcm: null } as never);
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(async () => (await bench.savedSound(sessionId)).length === 1);
  end();
  expect(await bench.stored(sessionId)).toEqual(expect.arrayContaining([2, 4, 5]));
});

it("has the words of every killed meeting before it sends the sound of any", async () => {
  const { sessionId: older } = await killInOutage();
  const { id: newer } = await beginMeeting(await bench.signIn(), "newer");
  await bench.control("recorder", { id: newer, do: "silence" });
  await killInOutage({ sessionId: newer });
  await bench.control("fault", { path: "audio-recordings/*/parts/*", times: 999, delay_ms: 9000 });
  const end = await bench.deliverFromNewPage(MISAKI);
  for (const id of [older, newer]) await vi.waitUntil(async () => (await bench.stored(id)).length === 7);
  expect([await bench.savedSound(older), await bench.savedSound(newer)]).toEqual([[], []]);
  end();
  await bench.endFaults();
});

it("gives the recorder of a killed page back: the service would wait half a minute for it", async () => {
  const { say, kill, sessionId } = await bench.start({ owner: MISAKI, saveAudio: true });
  await say(0, 1);
  kill();
  const killedAt = performance.now();
  const client = await bench.signIn();
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(async () => !(await getRecordingState(client, sessionId)).lease_active);
  expect(performance.now() - killedAt).toBeLessThan(20_000);
  end();
});

it("lets another meeting begin while the last words of killed pages are on their way, and has them later", async () => {
  const { sessionId } = await killInOutage();
  const { id: newer } = await beginMeeting(await bench.signIn(), "newer");
  await bench.control("recorder", { id: newer, do: "silence" });
  await killInOutage({ sessionId: newer });
  await bench.control("fault", { path: "stt/temp-key", times: 2, delay_ms: 60_000 });
  const client = await bench.signIn();
  const end = await bench.deliverFromNewPage(MISAKI);
  const { stopTranscribing } = await import("../transcribe-kept-sound");
  const states = () => Promise.all([sessionId, newer].map((id) => getRecordingState(client, id)));
  // Which of them comes first is left to chance.
  await vi.waitUntil(async () => (await states()).some(({ lease_active }) => lease_active));
  await expect(beginMeeting(client, "next")).rejects.toThrow();
  await stopTranscribing();
  // A slow service hears only later that there is another one, and until then the next words wait, too.
  await pause(1000);
  await beginMeeting(client, "next");
  end();
  await bench.endFaults();
  const endLater = await bench.deliverFromNewPage(MISAKI);
  for (const id of [sessionId, newer]) await vi.waitUntil(async () => (await bench.stored(id)).length === 7);
  endLater();
  // What was put off was never missing.
  expect((await states()).map(({ transcript_incomplete }) => transcript_incomplete)).toEqual([false, false]);
});

it("doesn't take words for missing that were put off before the first was asked for", async () => {
  const { sessionId } = await killInOutage();
  await bench.control("fault", { path: "minutes/*/review", delay_ms: 500 });
  const client = await bench.signIn();
  const end = await bench.deliverFromNewPage(MISAKI);
  const { isTranscribing, stopTranscribing } = await import("../transcribe-kept-sound");
  await vi.waitUntil(() => isTranscribing(sessionId));
  await stopTranscribing();
  expect(await getRecordingState(client, sessionId)).toMatchObject({ transcript_incomplete: false });
  end();
});

it("leaves the recorder to whoever begins a meeting while kept sentences are still being sent", async () => {
  await killInOutage();
  await bench.control("fault", { path: "transcript/segments", delay_ms: 1000 });
  await bench.control("fault", { path: "stt/temp-key", delay_ms: 60_000 });
  const client = await bench.signIn();
  const end = await bench.deliverFromNewPage(MISAKI);
  const { stopTranscribing } = await import("../transcribe-kept-sound");
  await pause(300);
  await stopTranscribing();
  // A slow service hears only later that there is another one.
  await pause(1500);
  await beginMeeting(client, "next");
  end();
  await bench.endFaults();
});

it.each([
  ["nothing", 3],
  ["more", 4],
])("has the words that an outage still lacked when %s was said and the page was killed", async (_, last) => {
  const killed = await bench.start({ owner: MISAKI, saveAudio: true });
  const path = "sessions/*/recording";
  await killed.say(0, 1);
  await bench.control("fault", { path, times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await killed.say(2, 3);
  killed.sources.interrupt("mic_ended");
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

  const next = await bench.start({ owner: MISAKI, saveAudio: true, sessionId: killed.sessionId });
  await next.say(last + 1);
  await next.recording.stop({ acceptIncomplete: true });
  expect(await next.stored()).toEqual(upTo(last + 2));
});

it("has the words of an outage as soon as another device that has gone on meanwhile is interrupted", async () => {
  const { sessionId } = await killInOutage();
  const other = await bench.start({ sessionId });
  await other.say(7, 8);
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(async () => (await bench.savedSound(sessionId)).length === 1);
  // The service gives the words only to whoever records.
  expect(await bench.stored(sessionId)).not.toContain(2);
  other.recording.abort("left");
  const client = await bench.signIn();
  await vi.waitUntil(async () => !(await getRecordingState(client, sessionId)).lease_active);
  window.dispatchEvent(new Event("online"));
  await vi.waitUntil(async () => (await bench.stored(sessionId)).length === 9);
  end();
});

it("has the words of an outage in their place when another device has gone on before they came", async () => {
  const { sessionId } = await killInOutage();
  const other = await bench.start({ sessionId, saveAudio: true });
  await other.say(7, 8);
  await vi.waitUntil(async () => (await other.stored()).includes(8));
  other.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const last = await bench.start({ owner: MISAKI, saveAudio: true, sessionId });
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
  const killed = await bench.start({ owner: MISAKI, saveAudio: true });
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

  const endOther = await bench.deliverFromNewPage({ ...MISAKI, userId: "somebody else" });
  await pause(300);
  expect(await bench.savedSound(killed.sessionId)).toEqual(others);
  endOther();
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(async () => (await bench.savedSound(killed.sessionId)).length > others.length);
  end();
  const [saved, ...rest] = await bench.savedSound(killed.sessionId);
  expect(rest).toEqual(others);
  const heard = killed.heard();
  expect(heard.length - (saved?.length ?? 0)).toBeLessThanOrEqual(SECOND_BYTES);
  expect(saved?.equals(heard.subarray(0, saved.length))).toBe(true);
});

it.each([
  ["that the service has and this computer lost", "", [0, 1, 2]],
  ["but what nobody has any more", "audio-recordings/*/parts/1", [0, null, 2]],
])("a disk that was slower than the service costs nothing %s", async (_, path, expected) => {
  const killed = await bench.start({ owner: MISAKI, saveAudio: true });
  await bench.control("fault", { path: path || "nothing", times: 999, status: 503 });
  await killed.say(0, 14);
  const client = await bench.signIn();
  const sentBytes = expected.filter((part) => part !== null).length * 10 * SECOND_BYTES;
  await vi.waitUntil(async () => {
    const [recording] = await listAudioRecordings(client, killed.sessionId);
    return recording?.stored_bytes === sentBytes;
  });
  killed.kill();
  await bench.endFaults();
  // It had got as far as the middle of the first part.
  const database = await openKeptDatabase();
  for (const key of await database.getAllKeys("slices"))
    if (key[2] > 0 || key[3] > 4 * SECOND_BYTES) await database.delete("slices", key);

  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(async () => (await bench.savedSound(killed.sessionId)).length > 0);
  end();
  const heard = killed.heard();
  const parts = expected.map((part) =>
    // A moment of silence holds its place.
    part === null
      ? Buffer.alloc(2)
      : heard.subarray(part * 10 * SECOND_BYTES, (part + 1) * 10 * SECOND_BYTES),
  );
  const [saved] = await bench.savedSound(killed.sessionId);
  expect(saved?.equals(Buffer.concat(parts))).toBe(true);
});

it("sends the sound as fast as ever when each write to the disk takes its time", async () => {
  const endSlowness = slowDisk(300);
  const meeting = await bench.start({ owner: MISAKI, saveAudio: true });
  // Twenty times as fast as people speak: a second of sound is there every 50 ms.
  await meeting.say(0, 38);
  const waiting = meeting.audio.map(({ pendingBytes }) => pendingBytes);
  // A busy machine may be late once; a wait for the disk would be there each time.
  const isLate = (bytes: number) => bytes >= 20 * SECOND_BYTES;
  expect(waiting.filter(isLate).length).toBeLessThan(waiting.length / 4);
  await meeting.recording.stop();
  await meeting.recording.finalizeAudio?.();
  endSlowness();
  const [saved] = await bench.savedSound(meeting.sessionId);
  expect(saved?.equals(meeting.heard())).toBe(true);
  expect(await meeting.stored()).toEqual(upTo(39));
});

it.each([true, false])(
  "loses nothing of a page that had to go without a question, sound saved: %s",
  async (saveAudio) => {
    const gone = await bench.start({ owner: MISAKI, saveAudio });
    await bench.control("speech", { lag_ms: 60_000 });
    await gone.say(0, 5);
    gone.recording.abort("left");
    await bench.control("speech", { lag_ms: 0 });
    const end = await bench.deliverFromNewPage(MISAKI);
    await vi.waitUntil(async () => (await gone.stored()).length === 6);
    await vi.waitUntil(async () => (await bench.savedSound(gone.sessionId)).length === (saveAudio ? 1 : 0));
    end();
    const [saved] = await bench.savedSound(gone.sessionId);
    if (saveAudio) expect(saved?.equals(gone.heard())).toBe(true);
  },
);

it("keeps no sound of a meeting that was left or saved", async () => {
  const database = await openKeptDatabase();
  // Killed pages have left theirs.
  await Promise.all([database.clear("sound"), database.clear("slices")]);
  const left = await bench.start({ owner: MISAKI, saveAudio: true });
  await left.say(0, 1);
  left.recording.abort();
  const saved = await bench.start({ owner: MISAKI, saveAudio: true });
  await saved.say(0, 1);
  await saved.recording.stop();
  await saved.recording.finalizeAudio?.();
  expect([await database.count("sound"), await database.count("slices")]).toEqual([0, 0]);
  expect((await bench.savedSound(saved.sessionId)).map(({ length }) => length)).toEqual([
    saved.heard().length,
  ]);
});
