// @vitest-environment node
import { expect, it, vi } from "vitest";
import type { LiveRecordingOptions } from "../live-recording";
import { keptNothing, MISAKI, openRecordingBench, upTo } from "../testing/recording-bench";
import { SENTENCE_MS } from "../testing/spoken-sound";

const bench = openRecordingBench();
const CAPABILITY = "sessions/*/audio-recording-capability";
const RECORDINGS = "sessions/*/audio-recordings";
const NOT_TO_BE_SAVED = { can_record: false, reason: null, policy: {} };

/** `fault`: of the service, when it is to open the recording of the sound. */
const startWith = async (fault: object, options: Partial<LiveRecordingOptions> = {}) => {
  const { recording, sessionId } = await bench.start();
  recording.abort();
  await bench.control("fault", { times: 1, ...fault });
  return bench.start({ sessionId, saveAudio: true, ...options });
};

it.each([
  ["is slow", { path: RECORDINGS, delay_ms: 4000 }, true],
  ["fails at first", { path: CAPABILITY, status: 503 }, true],
  ["answers only after the stop", { path: RECORDINGS, delay_ms: 4000 }, false],
])("has every sample although the service %s", async (_, fault, isOpenAtStop) => {
  const { audio, heard, recording, say, sessionId } = await startWith(fault);
  const states = () => [...new Set(audio.map(({ state }) => state))];
  await say(0, 5);
  await recording.pause();
  await recording.resume();
  await say(6);
  if (isOpenAtStop) await vi.waitUntil(() => states().includes("recording"));
  await recording.stop({ acceptIncomplete: true });
  await recording.finalizeAudio?.();
  expect(await bench.savedSound(sessionId)).toEqual([heard()]);
  expect(states()).toEqual(["error", "recording", "uploading", "saved"]);
});

it("says what is lost when it has to hold more than there is room for", async () => {
  const { audio, hurry } = await startWith({ path: CAPABILITY, times: 999, status: 503 });
  const isMissing = () => audio.some(({ missingSamples }) => missingSamples > 0);
  const minutes = (count: number) => Math.round((count * 60_000) / SENTENCE_MS);
  await hurry(0, minutes(5));
  expect(isMissing()).toBe(false);
  await hurry(minutes(5) + 1, minutes(7));
  expect(isMissing()).toBe(true);
});

it.each([
  ["sends what it has left before there was a recording", { path: RECORDINGS, delay_ms: 4000 }, 1],
  ["sends nothing that turns out not to be saved", { path: CAPABILITY, answer: NOT_TO_BE_SAVED }, 0],
])("%s", async (_, fault, count) => {
  const { heard, recording, say, sessionId } = await startWith(
    { times: 9, delay_ms: 2000, ...fault },
    { owner: MISAKI },
  );
  await say(0, 5);
  await recording.stop({ acceptIncomplete: true });
  recording.abort("left");
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(keptNothing);
  end();
  expect(await bench.savedSound(sessionId)).toEqual([heard()].slice(0, count));
});

it.each([
  ["is refused", { status: 403 }, "error"],
  ["is not to be saved", { answer: NOT_TO_BE_SAVED }, "unavailable"],
])("keeps nothing of a sound that %s", async (_, fault, state) => {
  const meeting = await startWith({ path: CAPABILITY, delay_ms: 1000, ...fault }, { owner: MISAKI });
  await meeting.say(0, 5);
  await vi.waitUntil(() => !meeting.recording.finalizeAudio);
  expect(meeting.audio.at(-1)).toMatchObject({ state, pendingBytes: 0 });
  await vi.waitUntil(keptNothing);
});

it("keeps a sound that is not to be saved as long as it lacks its words", async () => {
  const answer = { path: CAPABILITY, delay_ms: 2000, answer: NOT_TO_BE_SAVED };
  const { kill, recording, say, sessionId } = await startWith(answer, { owner: MISAKI });
  await say(0, 1);
  await bench.control("fault", { path: "sessions/*/recording", times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await say(2, 6);
  await vi.waitUntil(() => !recording.finalizeAudio);
  kill();
  await bench.endFaults();
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(async () => (await bench.stored(sessionId)).length === 7);
  end();
  expect(await bench.stored(sessionId)).toEqual(upTo(7));
  expect(await bench.savedSound(sessionId)).toEqual([]);
});
