// @vitest-environment node
import { abortAudioRecording, listAudioRecordings } from "@rurove/api-client/resources/audio-recordings";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { expect, it, vi } from "vitest";
import { openKeptDatabase } from "../../kept-here/kept-database";
import { keptNothing, MISAKI, openRecordingBench, pause, upTo } from "../testing/recording-bench";

const bench = openRecordingBench();

/** What was said last is nowhere but in the sound that it has kept. */
const killInOutage = async () => {
  const killed = await bench.start({ owner: MISAKI, saveAudio: true });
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
      const end = await bench.deliverFromNewPage(MISAKI);
      await vi.waitUntil(async () => (await bench.savedSound(sessionId)).length === 1);
      const client = await bench.signIn();
      await vi.waitUntil(async () => (await getRecordingState(client, sessionId)).transcript_incomplete);
      end();
    },
  ],
])("has the words of an outage in which the page was killed when it goes on %s", async (_, meanwhile) => {
  const { sessionId } = await killInOutage();
  await meanwhile(sessionId);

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
