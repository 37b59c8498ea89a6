import { expect, test } from "vitest";
import { createLevelMeter } from "./create-level-meter";

test("a short pause hardly moves the meter; when no sound comes any more it falls silent", () => {
  const meter = createLevelMeter();
  const lookAfter = (loudness: number) => {
    meter.hear(new Uint8Array(new Int16Array([0, -loudness * 32_768]).buffer));
    return meter.level();
  };
  expect(lookAfter(0.5)).toBe(0.5);
  expect(lookAfter(0)).toBeCloseTo(0.4);
  expect(lookAfter(0.75)).toBe(0.75);

  // Sound comes in bursts.
  expect(meter.level()).toBe(0.75);
  for (let looks = 0; looks < 30; looks += 1) meter.level();
  expect(meter.level()).toBeLessThan(0.01);
});
