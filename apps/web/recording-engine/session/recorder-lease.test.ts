// @vitest-environment node
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { expect, it, vi } from "vitest";
import { freeRecorder } from "../free-recorder";
import { beginMeeting, MISAKI, openRecordingBench, pause } from "../testing/recording-bench";
import { farewellsHeard } from "./recorder-lease";

const bench = openRecordingBench();
const path = "sessions/*/recording";
type Meeting = Awaited<ReturnType<typeof bench.start>>;

it.each([
  [
    "it tries to get the words that are missing",
    async ({ say, recording, sessionId }: Meeting) => {
      await bench.control("fault", { path: "stt/temp-key", times: 99, delay_ms: 500 });
      await bench.control("speech", { refuse_ms: 60_000 });
      await bench.control("speech", { close: 1006 });
      await say(1, 2);
      void recording.stop().catch(() => {});
      const client = await bench.signIn();
      // Each try claims the recorder, and waits for a key then. The first may still be that of the live connection.
      for (const state of ["saving", "starting", "saving", "starting"])
        await vi.waitUntil(async () => (await getRecordingState(client, sessionId)).state === state);
    },
  ],
  [
    "the service takes none of its sentences",
    async ({ say, recording }: Meeting) => {
      await bench.control("fault", { path: "transcript/segments", times: 99, status: 503 });
      await say(1);
      await expect(recording.stop()).rejects.toThrow();
    },
  ],
  [
    "a slow request is on its way",
    async ({ recording }: Meeting) => {
      await bench.control("fault", { path, body: { action: "saving" }, delay_ms: 1000 });
      void recording.stop().catch(() => {});
      await pause(300);
    },
  ],
])("lets the next meeting begin at the first press when one is left while %s", async (_, stop) => {
  const meeting = await bench.start();
  await meeting.say(0);
  await stop(meeting);
  meeting.recording.abort("left");
  await farewellsHeard();
  const client = await bench.signIn();
  await beginMeeting(client, "next");
  // Nor does anybody who notices it late take the recorder back.
  await pause(1500);
  expect(await getRecordingState(client, meeting.sessionId)).toMatchObject({ lease_active: false });
});

it("lets the next meeting begin at the first press when the service was away while one was left", async () => {
  const { say, recording } = await bench.start({ owner: MISAKI });
  await say(0);
  await bench.control("fault", { path: "**", times: 999, cut: "before" });
  recording.abort("left");
  await farewellsHeard();
  await bench.endFaults();
  const client = await bench.signIn();
  await freeRecorder(client, MISAKI);
  await beginMeeting(client, "next");
});

it("says no farewell any more once the same page records again", async () => {
  const start = { owner: MISAKI, recorderId: "page" };
  const { sessionId, recording } = await bench.start(start);
  await bench.control("fault", { path: "**", times: 999, cut: "before" });
  recording.abort("left");
  await farewellsHeard();
  await bench.endFaults();
  // Longer than anybody is kept waiting for it; then it would be repeated.
  const farewell = { path: "sessions/*/recording", body: { action: "interrupt" } };
  await bench.control("fault", { ...farewell, delay_ms: 3500, cut: "before" });
  await bench.start({ ...start, sessionId });
  await pause(1000);
  expect(await getRecordingState(await bench.signIn(), sessionId)).toMatchObject({ state: "recording" });
});

it("says nothing is missing when a pause is left", async () => {
  const { recording, say, sessionId } = await bench.start();
  await say(0);
  await recording.pause();
  recording.abort("left");
  await farewellsHeard();
  const state = await getRecordingState(await bench.signIn(), sessionId);
  expect(state).toMatchObject({ lease_active: false, transcript_incomplete: false });
});
