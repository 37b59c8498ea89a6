// @vitest-environment node
import { expect, it, vi } from "vitest";
import { beginMeeting, MISAKI, openRecordingBench } from "../testing/recording-bench";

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
