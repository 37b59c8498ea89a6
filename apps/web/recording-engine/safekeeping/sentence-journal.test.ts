// @vitest-environment node
import { expect, it, vi } from "vitest";
import { openKeptDatabase } from "../../kept-here/kept-database";
import { deliverKeptRecordings } from "../deliver-kept-recordings";
import { keptNothing, MISAKI, openRecordingBench, pause, upTo } from "../testing/recording-bench";

const bench = openRecordingBench();

it("keeps on this computer what a killed page could not send, and sends it when the recording goes on", async () => {
  const killed = await bench.start({ owner: MISAKI });
  await killed.say(0, 2);
  await killed.until("recording");
  await vi.waitUntil(async () => (await killed.stored()).length === 3);
  await bench.control("fault", { path: "transcript/segments", times: 999, status: 503 });
  await killed.say(3, 4);
  killed.kill();
  await bench.control("recorder", { id: killed.sessionId, do: "silence" });
  await bench.endFaults();

  const next = await bench.start({ owner: MISAKI, sessionId: killed.sessionId });
  expect(next.events).toContain("incomplete");
  await next.say(5, 6);
  await next.recording.stop({ acceptIncomplete: true });
  expect(await next.stored()).toEqual(upTo(7));
});

it.each([
  ["are sent while the other still records", "deliver"],
  ["come with the recording that goes on here again", "resume"],
])("when another device has gone on, the sentences of a killed page %s", async (_, way) => {
  const killed = await bench.start({ owner: MISAKI });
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
    const end = await bench.deliverFromNewPage(MISAKI);
    await vi.waitUntil(keptNothing);
    end();
  } else {
    other.kill();
    await bench.control("recorder", { id: sessionId, do: "silence" });
    last = await bench.start({ owner: MISAKI, sessionId });
  }
  await last.say(7);
  await last.recording.stop({ acceptIncomplete: true });
  const stored = await last.stored();
  expect(stored.toSorted((one, two) => one - two)).toEqual(upTo(8));
  expect(stored.at(-1)).toBe(7);
});

it("doesn't send a sentence twice that the recording is just about to send", async () => {
  const killed = await bench.start({ owner: MISAKI });
  const { sessionId } = killed;
  await bench.control("fault", { path: "transcript/segments", times: 999, status: 503 });
  await killed.say(0, 1);
  killed.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const next = await bench.start({ owner: MISAKI, sessionId });
  await bench.endFaults();
  const end = deliverKeptRecordings(await bench.signIn(), MISAKI);
  await next.say(2);
  await next.recording.stop({ acceptIncomplete: true });
  end();
  expect(await next.stored()).toEqual(upTo(3));
});

it("records on while the service saves no sentences, as long as the disk takes them", async () => {
  const meeting = await bench.start({ owner: MISAKI });
  // No three of them find room in memory.
  const script = upTo(4).map((line) => ({ text: `${line}${"x".repeat(340_000)}。` }));
  await bench.control("speech", { script });
  await bench.control("fault", { path: "transcript/segments", times: 999, status: 503 });
  await meeting.say(0, 3);
  await vi.waitUntil(() => meeting.finals.length === 4);
  expect(meeting.recording.lifecycle).toBe("recording");
  await bench.endFaults();
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(4));
});

it("sends what a recording has left behind without a new sign-in", async () => {
  const later = globalThis.setTimeout;
  const soon = (work: () => void, ms?: number, ...more: []) => later(work, ms === 60_000 ? 500 : ms, ...more);
  vi.spyOn(globalThis, "setTimeout").mockImplementation(soon as typeof setTimeout);
  const meeting = await bench.start({ owner: MISAKI });
  const end = deliverKeptRecordings(await bench.signIn(), MISAKI);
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
    owner: MISAKI,
    translation: { mode: "one_way", sourceLanguage: null, targetLanguage: "en" },
    translationEnabled: true,
  });
  await killed.say(0);
  const database = await openKeptDatabase();
  await vi.waitUntil(async () => await database.count("sentences"));
  // Sent as it is, it would never get its translation.
  const end = deliverKeptRecordings(await bench.signIn(), MISAKI);
  await pause(300);
  end();
  expect(await killed.stored()).toEqual([]);
  killed.kill();
  await bench.control("recorder", { id: killed.sessionId, do: "silence" });

  const next = await bench.start({ owner: MISAKI, sessionId: killed.sessionId });
  await next.say(1);
  await next.recording.stop({ acceptIncomplete: true });
  expect(await next.stored()).toEqual([0, 1]);
});
