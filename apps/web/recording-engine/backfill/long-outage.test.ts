// @vitest-environment node
import { afterEach, expect, it, vi } from "vitest";
import { openRecordingBench, upTo } from "../testing/recording-bench";
import { SENTENCE_MS, TONES } from "../testing/spoken-sound";

const bench = openRecordingBench();
const MISAKI = { userId: "misaki", orgId: "komorebi" };
/** So much they say in twenty-five minutes. */
const LAST = 681;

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
/** Timers of the engine run so many times as fast. */
const hurryTimers = () => {
  const interval = setInterval;
  vi.spyOn(globalThis, "setInterval").mockImplementation(((work: () => void, ms: number) =>
    interval(work, ms / 20)) as typeof setInterval);
};
afterEach(() => void vi.restoreAllMocks());

it("has every word of a long time without the service, each in its place", async () => {
  hurryTimers();
  const meeting = await bench.start({ owner: MISAKI, saveAudio: true });
  await meeting.say(0, 1);
  await cutOff();
  await meeting.hurry(2, LAST);
  expect(meeting.events).not.toContain("held full");
  await comeBack();
  await meeting.until("recording");
  await meeting.say(3, 4);
  await meeting.recording.stop();
  const said = [...upTo(LAST + 1), 3, 4].map((line) => line % TONES);
  expect(await meeting.stored()).toEqual(said);
  const starts = meeting.finals
    .toSorted((one, other) => one.seq - other.seq)
    .map(({ tStartMs }) => tStartMs ?? 0);
  // The service may set a start a little too early or too late.
  expect(starts.filter((start, line) => Math.abs(start - line * SENTENCE_MS) > 400)).toEqual([]);
  await meeting.recording.finalizeAudio?.();
  const [sound] = await bench.savedSound(meeting.sessionId);
  expect(sound?.equals(meeting.heard())).toBe(true);
});
