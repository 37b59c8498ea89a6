// @vitest-environment node
import { expect, it, onTestFinished, vi } from "vitest";
import { openRecordingBench, pause, upTo } from "../testing/recording-bench";

const bench = openRecordingBench();
type Meeting = Awaited<ReturnType<typeof bench.start>>;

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
  await bench.control("speech", { refuse_ms: 600_000 });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 16);
  await bench.control("speech", { refuse_ms: 0 });
  window.dispatchEvent(new Event("online"));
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
  await bench.control("speech", { refuse_ms: 600_000 });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 5);
  expect(meeting.recording.lifecycle).toBe("reconnecting");
  const stopping = meeting.recording.stop();
  await bench.control("speech", { refuse_ms: 0 });
  await stopping;
  expect(await meeting.stored()).toEqual(upTo(6));
});

it.each([
  ["a source ends", ({ sources }: Meeting) => sources.interrupt("mic_ended")],
  [
    "another page takes the recording",
    async ({ sessionId }: Meeting) => {
      await bench.control("recorder", { id: sessionId, do: "take" });
      await bench.endFaults();
    },
  ],
])("transcribes what is held when %s before the network is back, and it goes on here", async (_, end) => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 3);
  await end(meeting);
  await meeting.until("interrupted");
  await bench.endFaults();
  await bench.control("recorder", { id: meeting.sessionId, do: "silence" });
  await meeting.recording.resume();
  await meeting.say(4);
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(await meeting.stored()).toEqual(upTo(5));
});

it("transcribes what is held when another page took the recording and is interrupted, and nobody goes on here", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 3);
  await bench.control("recorder", { id: meeting.sessionId, do: "take" });
  await bench.endFaults();
  await meeting.until("interrupted");
  await pause(1000);
  expect(await meeting.stored()).toEqual([0, 1]);
  await bench.control("recorder", { id: meeting.sessionId, do: "silence" });
  await vi.waitUntil(async () => (await meeting.stored()).length === 4);
  expect(meeting.recording.lifecycle).toBe("interrupted");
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

it.each([
  { what: "soon looks for another connection when nothing is heard of the service", stall: true },
  { what: "keeps its connection when the service is only slow to answer", stall: false },
])("$what", async ({ stall }) => {
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  onTestFinished(() => void vi.useRealTimers());
  const meeting = await bench.start();
  await meeting.say(0);
  await bench.control("fault", { path: "sessions/*/recording", delay_ms: 5000 });
  await bench.control("speech", { stall });
  for (const sentence of [1, 2, 3, 4]) {
    // Every sign of life is due by then.
    vi.advanceTimersByTime(5000);
    await meeting.say(sentence);
  }
  expect(meeting.events.includes("reconnecting")).toBe(stall);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(5));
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

it("gives held sound its words although every second request fails, and while it can't, the stop isn't over", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("speech", { refuse_ms: 600_000 });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 5);
  // The service itself is there, only nobody understands what was said.
  const stopping = meeting.recording.stop();
  const isOver = await Promise.race([stopping.then(() => true), pause(5000).then(() => false)]);
  expect(isOver).toBe(false);
  await bench.control("speech", { refuse_ms: 0 });
  for (const path of ["sessions/*/recording", "stt/temp-key", "transcript/segments"])
    for (let time = 0; time < 20; time++) {
      await bench.control("fault", { path, status: 500 });
      await bench.control("fault", { path });
    }
  await stopping;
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
  // Time enough for a sign of life that nobody answers
  await pause(5500);
  expect(meeting.recording.lifecycle).toBe("paused");
  await bench.endFaults();
  await meeting.recording.resume();
  await meeting.say(3, 4);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(5));
  expect(meeting.events).not.toContain("incomplete");
});

it("keeps what is said when the live connection breaks while held sound is being given one of its own", async () => {
  const meeting = await bench.start();
  await meeting.say(0);
  await meeting.begin(1);
  meeting.sources.interrupt("mic_ended");
  await meeting.recording.resume();
  // So long that more is said meanwhile than a working connection ever has to be sent again.
  await bench.control("fault", { path: "stt/temp-key", delay_ms: 2000 });
  await vi.waitUntil(() => meeting.events.includes("held catching-up"));
  await meeting.say(2);
  await bench.control("speech", { close: 1006 });
  await meeting.say(3, 16);
  await meeting.recording.stop({ acceptIncomplete: true });
  expect(await meeting.stored()).toEqual(upTo(17));
});

it("can go on when the last words of a lost connection were more than can be kept", async () => {
  const translation = { mode: "one_way", sourceLanguage: null, targetLanguage: "en" } as const;
  const meeting = await bench.start({ translation, translationEnabled: true });
  const script = upTo(4).map(() => ({ text: `${"x".repeat(340_000)}。` }));
  await bench.control("speech", { script });
  await bench.control("fault", { path: "transcript/segments", times: 999, status: 503 });
  await meeting.say(0, 1);
  await bench.control("speech", { no_translation: true });
  await meeting.begin(2);
  const now = performance.now.bind(performance);
  vi.spyOn(performance, "now").mockImplementation(() => now() + 60_000);
  await meeting.begin(3);
  vi.restoreAllMocks();
  await meeting.until("interrupted");
  await bench.endFaults();
  // Later sentences come while the service still takes the earlier ones.
  await bench.control("fault", { path: "transcript/segments", delay_ms: 4000 });
  await meeting.recording.resume();
  await meeting.say(0);
  expect(meeting.recording.lifecycle).toBe("recording");
  await meeting.recording.stop({ acceptIncomplete: true });
});
