import { expect, it } from "vitest";
import { type PcmFrame, SAMPLES_PER_MS } from "../pcm/pcm-frame";
import { createHeldSound } from "./held-sound";

const SECOND = { pcm: new Uint8Array(), samples: 1000 * SAMPLES_PER_MS };

/** Two seconds at a time. */
async function* read(fromMs: number, untilMs: number): AsyncGenerator<PcmFrame[]> {
  for (let startMs = fromMs; startMs < untilMs; startMs += 2000)
    yield [startMs, startMs + 1000].map((ms) => ({ ...SECOND, startMs: ms }));
}

it("leaves nothing out when it goes back while the disk looks for what comes next", async () => {
  const sound = createHeldSound(() => {});
  sound.appendStored({ startMs: 0, endMs: 4000, read });
  const sent: number[] = [];
  /** All that is there. Then the disk is asked for more. */
  const send = () => {
    for (let frame = sound.next; frame; frame = sound.next) {
      sent.push(frame.startMs);
      sound.sent();
    }
  };
  const diskAnswers = () => new Promise((resolve) => setTimeout(resolve));
  send();
  await diskAnswers();
  send();
  // The connection is lost, and has understood nothing.
  sound.rewind(0);
  while (sound.leftMs() > 0) {
    await diskAnswers();
    send();
  }
  expect(sent).toEqual([0, 1000, 0, 1000, 2000, 3000]);
});
