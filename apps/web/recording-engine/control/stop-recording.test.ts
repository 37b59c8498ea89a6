// @vitest-environment node
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { expect, it, vi } from "vitest";
import { keptNothing, MISAKI, openRecordingBench, pause, upTo } from "../testing/recording-bench";

const bench = openRecordingBench();

it("has what was said while the languages were changing when it is stopped just then", async () => {
  const meeting = await bench.start();
  await meeting.say(0, 1);
  await bench.control("speech", { finish_delay_ms: 600 });
  const changing = meeting.recording.reconfigure({ sourceLanguage: "en" });
  await meeting.say(2, 5);
  await meeting.recording.stop();
  await changing;
  expect(await meeting.stored()).toEqual(upTo(6));
  expect(meeting.events).not.toContain("incomplete");
});

it("has the last words from before a pause when it is stopped while it resumes", async () => {
  const meeting = await bench.start();
  await bench.control("speech", { lag_ms: 500, finish_delay_ms: 1000 });
  await meeting.say(0, 2);
  await meeting.recording.pause();
  // The kept connection is of no use any more, and says its last words.
  const changing = meeting.recording.reconfigure({ sourceLanguage: "en" });
  await vi.waitUntil(() => meeting.recording.lifecycle === "paused");
  const resuming = meeting.recording.resume().catch(() => {});
  await meeting.until("connecting");
  await meeting.recording.stop({ acceptIncomplete: true });
  await Promise.all([changing, resuming]);
  expect(await meeting.stored()).toEqual(upTo(3));
});

it("leaves to a later page what a stop without network had no words for, also where no sound is saved", async () => {
  const meeting = await bench.start({ owner: MISAKI });
  await meeting.say(0, 1);
  await vi.waitUntil(async () => (await meeting.stored()).length === 2);
  await bench.control("speech", { lag_ms: 60_000 });
  await meeting.say(2, 3);
  for (const path of ["sessions/*/recording", "transcript/segments"])
    await bench.control("fault", { path, times: 999, cut: "before" });
  await bench.control("speech", { lag_ms: 0, close: 1006 });
  await expect(meeting.recording.stop({ acceptIncomplete: true })).rejects.toThrow("transcript_save_failed");
  expect(meeting.recording.isRestKept).toBe(true);
  meeting.recording.abort("left");

  await bench.endFaults();
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(async () => (await meeting.stored()).length === 4);
  await vi.waitUntil(keptNothing);
  end();
  expect(await bench.savedSound(meeting.sessionId)).toEqual([]);
});

it("leaves a meeting to whoever has gone on with it elsewhere after a stop without network", async () => {
  const meeting = await bench.start({ owner: MISAKI });
  await meeting.say(0, 1);
  await vi.waitUntil(async () => (await meeting.stored()).length === 2);
  for (const path of ["sessions/*/recording", "transcript/segments"])
    await bench.control("fault", { path, times: 999, cut: "before" });
  await bench.control("speech", { close: 1006 });
  await meeting.say(2, 3);
  await expect(meeting.recording.stop({ acceptIncomplete: true })).rejects.toThrow("transcript_save_failed");
  meeting.recording.abort("left");
  await bench.endFaults();

  const { sessionId } = meeting;
  await bench.control("recorder", { id: sessionId, do: "silence" });
  const elsewhere = await bench.start({ sessionId, recorderId: "elsewhere" });
  await elsewhere.say(4);
  elsewhere.recording.handlePowerEvent("suspend");
  await elsewhere.until("interrupted");
  const end = await bench.deliverFromNewPage(MISAKI);
  await vi.waitUntil(async () => (await meeting.stored()).length === 5);
  await pause(1000);
  end();
  expect(await getRecordingState(await bench.signIn(), sessionId)).toMatchObject({ state: "interrupted" });
});
