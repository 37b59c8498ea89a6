// @vitest-environment node
import { expect, test, vi } from "vitest";
import { createLevelMeter } from "./create-level-meter";

const sound = new TransformStream();
class Processor {
  readonly readable = sound.readable;
}

test("a short pause hardly moves the meter; a track that gives nothing any more falls silent", async () => {
  vi.stubGlobal("MediaStreamTrackProcessor", Processor);
  const meter = createLevelMeter({} as MediaStreamTrack);
  const writer = sound.writable.getWriter();
  const lookAfter = async (loudness: number) => {
    await writer.write({
      numberOfFrames: 1,
      copyTo: (samples: Float32Array) => samples.fill(-loudness),
      close() {},
    });
    await new Promise((resolve) => setTimeout(resolve));
    return meter.level();
  };
  meter.level();
  expect(await lookAfter(0.5)).toBe(0.5);
  expect(await lookAfter(0)).toBeCloseTo(0.4);
  expect(await lookAfter(0.7)).toBeCloseTo(0.7);

  for (let looks = 0; looks < 30; looks += 1) meter.level();
  expect(meter.level()).toBeLessThan(0.01);
  vi.unstubAllGlobals();
});
