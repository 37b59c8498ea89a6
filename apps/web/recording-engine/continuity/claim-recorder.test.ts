// @vitest-environment node
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { expect, it, vi } from "vitest";
import { openKeptDatabase } from "../../kept-here/kept-database";
import { MISAKI, openRecordingBench } from "../testing/recording-bench";
import { SENTENCE_MS } from "../testing/spoken-sound";

const bench = openRecordingBench();
/** Somebody else's part of the meeting may be longer by so much than what the service has of it. */
const PART_MS = 10_000;
/** So long ago the service has heard of the recorder that it is told to take for silent. */
const SILENT_MS = 31_000;
const MINUTE_MS = 60_000;
/** People speak faster here than the clock runs. */
const SLACK_MS = 3 * SENTENCE_MS;

/** A page of the same computer knows when the last one looked at its clock. */
const lookedAtClockEarlier = async (sessionId: string, ms: number) => {
  const database = await openKeptDatabase();
  for (const sound of await database.getAll("sound"))
    if (sound.sessionId === sessionId && sound.clock?.atMs)
      await database.put("sound", { ...sound, clock: { ...sound.clock, atMs: sound.clock.atMs - ms } });
};

it.each([
  { who: "another device", isPaused: false, missedMs: SILENT_MS, mayBeMore: PART_MS },
  { who: "another device", isPaused: true, missedMs: 0, mayBeMore: 0 },
  { who: "the next page", isPaused: false, missedMs: MINUTE_MS, mayBeMore: 0 },
  { who: "the next page", isPaused: true, missedMs: 0, mayBeMore: 0 },
])("$who goes on where the meeting is, paused before: $isPaused", async ({ who, isPaused, ...missed }) => {
  const here = who === "another device" ? {} : { owner: MISAKI, saveAudio: true };
  const first = await bench.start(here);
  const { sessionId } = first;
  await first.say(0, 1);
  await vi.waitUntil(async () => (await first.stored()).length === 2);
  if (isPaused) await first.recording.pause();
  first.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  await lookedAtClockEarlier(sessionId, MINUTE_MS);

  const next = await bench.start({ ...here, sessionId });
  await next.say(2);
  await next.recording.stop({ acceptIncomplete: true });
  const jumpMs = (next.finals[0]?.tStartMs ?? 0) - 2 * SENTENCE_MS;
  expect(jumpMs).toBeGreaterThan(missed.missedMs - SLACK_MS);
  expect(jumpMs).toBeLessThan(missed.missedMs + missed.mayBeMore + SLACK_MS);
});

it("goes on after a page that was killed a moment after a long interruption", async () => {
  const here = { owner: MISAKI, saveAudio: true };
  const first = await bench.start(here);
  const { sessionId } = first;
  await first.say(0, 1);
  await vi.waitUntil(async () => (await first.stored()).length === 2);
  first.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  await lookedAtClockEarlier(sessionId, MINUTE_MS);

  const resumed = await bench.start({ ...here, sessionId });
  await bench.control("speech", { lag_ms: MINUTE_MS });
  await resumed.say(2);
  const client = await bench.signIn();
  await vi.waitUntil(async () => (await getRecordingState(client, sessionId)).time_offset_ms > MINUTE_MS);
  resumed.kill();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  await bench.control("speech", { lag_ms: 0 });

  const other = await bench.start({ sessionId });
  await other.say(3);
  await other.recording.stop({ acceptIncomplete: true });
  expect(other.finals[0]?.tStartMs).toBeGreaterThan(MINUTE_MS + 3 * SENTENCE_MS);
});
