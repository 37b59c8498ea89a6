import { afterEach, expect, test, vi } from "vitest";
import { startPcmCapture, TRACKS_CHANGED } from "./start-pcm-capture";

/** A track that gives 10 ms of one value on either channel whenever it is asked. */
class Track {
  readonly id = crypto.randomUUID();
  ended = false;
  constructor(readonly channels: number[]) {}
  clone() {
    const copy = new Track(this.channels);
    copies.push(copy);
    return copy;
  }
  stop() {
    this.ended = true;
  }
}

class Processor {
  readonly readable: ReadableStream;
  constructor({ track }: { track: Track }) {
    let timestamp = 0;
    this.readable = new ReadableStream({
      async pull(controller) {
        await new Promise((resolve) => setTimeout(resolve, 1));
        if (track.ended) return controller.close();
        timestamp += 10_000;
        controller.enqueue({
          sampleRate: 16_000,
          numberOfFrames: 160,
          numberOfChannels: track.channels.length,
          timestamp,
          copyTo: (target: Float32Array, { planeIndex }: { planeIndex: number }) =>
            target.fill(track.channels[planeIndex] as number),
          close() {},
        });
      },
    });
  }
}

let copies: Track[] = [];
afterEach(() => {
  copies = [];
  vi.unstubAllGlobals();
});

test("when the worker cannot start, the page itself reads every track in use", async () => {
  vi.stubGlobal("MediaStreamTrackProcessor", Processor);
  vi.stubGlobal(
    "Worker",
    class {
      onerror = () => {};
      postMessage() {
        setTimeout(() => this.onerror());
      }
      terminate() {}
    },
  );
  let tracks = [new Track([0.5, 0])];
  const stream = Object.assign(new EventTarget(), { getAudioTracks: () => tracks }) as unknown as MediaStream;
  const values: number[] = [];
  let end = 0;
  const { stop } = startPcmCapture(stream, (pcm, { sampleStart, sampleEnd }) => {
    expect(sampleStart).toBe(end);
    end = sampleEnd;
    values.push(...new Set(new Int16Array(pcm.buffer, pcm.byteOffset, pcm.length / 2)));
  });
  await vi.waitFor(() => expect(values).toContain(8_192));

  tracks = [new Track([0.125])];
  stream.dispatchEvent(new Event(TRACKS_CHANGED));
  await vi.waitFor(() => expect(values.at(-1)).toBe(4_096));
  stop();
  expect(copies.map(({ ended }) => ended)).toEqual([true, true, true]);
});
