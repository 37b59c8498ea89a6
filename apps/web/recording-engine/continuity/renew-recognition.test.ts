// @vitest-environment node
import { afterEach, expect, it, vi } from "vitest";
import { openRecordingBench, upTo } from "../testing/recording-bench";

const bench = openRecordingBench();
afterEach(() => {
  vi.restoreAllMocks();
});

/** Every number that was said, in the order of the transcript: without punctuation one line has many. */
const numbers = (texts: string[]) => texts.flatMap((text) => (text.match(/\d+/g) ?? []).map(Number));

it("replaces a connection that has fallen silent, and loses no word", async () => {
  // Nobody has to give a sign of life while time flies.
  const meeting = await bench.start({ recorderId: undefined });
  await meeting.say(0, 2);
  await vi.waitUntil(async () => (await meeting.stored()).length === 3);
  await bench.control("speech", { stall: true });
  const now = performance.now.bind(performance);
  const start = now();
  vi.spyOn(performance, "now").mockImplementation(() => start + (now() - start) * 20);
  await meeting.say(3, 25);
  await meeting.recording.stop();
  expect(await meeting.stored()).toEqual(upTo(26));
  expect(meeting.finals.at(-1)?.autoRenewed).toBe(true);
  expect(meeting.events).toEqual(["recording", "stopped"]);
});

it.each([
  ["a new one takes over", 0, true],
  ["goes on with it when there is no other", 60_000, false],
])("loses no word when a connection writes no punctuation any more: %s", async (_, refuse_ms, isRenewed) => {
  const meeting = await bench.start();
  const script = upTo(40).map((index) => ({
    text: `皆さんの発言の番号は今のところ${index}です`,
    speaker: "1",
  }));
  await bench.control("speech", { script, refuse_ms });
  await meeting.say(0, 35);
  await meeting.recording.stop();
  expect(numbers(meeting.finals.map(({ text }) => text))).toEqual(upTo(36));
  expect(meeting.finals.at(-1)?.autoRenewed === true).toBe(isRenewed);
  expect(meeting.events).toEqual(["recording", "stopped"]);
});
