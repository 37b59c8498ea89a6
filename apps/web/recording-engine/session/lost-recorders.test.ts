// @vitest-environment node
import { expect, it, vi } from "vitest";
import { beginMeeting, MISAKI, openRecordingBench, pause } from "../testing/recording-bench";

const bench = openRecordingBench();

it.each([
  ["whose sound is kept", true],
  ["of which only words are saved", false],
])("lets the next meeting begin at once after a page was killed in one %s", async (_, saveAudio) => {
  const killed = await bench.start({ owner: MISAKI, saveAudio });
  await killed.say(0);
  killed.kill();
  const client = await bench.signIn();
  await expect(beginMeeting(client, "next")).rejects.toThrow();

  vi.resetModules();
  const { freeRecorder } = await import("../free-recorder");
  await freeRecorder(client, MISAKI);
  await beginMeeting(client, "next");
});

it("fetches no words of a killed page once the next meeting begins", async () => {
  const killed = await bench.start({ owner: MISAKI, saveAudio: true });
  await killed.say(0);
  await bench.control("speech", { refuse_ms: 60_000 });
  await bench.control("speech", { close: 1006 });
  await killed.say(1);
  killed.kill();
  await bench.control("speech", { refuse_ms: 0 });
  const client = await bench.signIn();
  await bench.control("fault", { path: "sessions/*/recording", delay_ms: 500 });
  const end = await bench.deliverFromNewPage(MISAKI);
  await pause(100);
  const { freeRecorder } = await import("../free-recorder");
  await freeRecorder(client, MISAKI);
  // Long enough for a claim that would come before the next meeting.
  await bench.control("fault", { path: "stt/temp-key", delay_ms: 1000 });
  await bench.control("fault", { path: "sessions", delay_ms: 300 });
  await beginMeeting(client, "next");
  end();
});
