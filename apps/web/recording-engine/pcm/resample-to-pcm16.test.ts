import { expect, test } from "vitest";
import { createResamplerState, resampleToPcm16 } from "./resample-to-pcm16";

const numbers = (pcm: Uint8Array<ArrayBuffer>) => [...new Int16Array(pcm.buffer)];

test.each([48_000, 44_100, 16_000, 8_000])("chunks of any length join without a seam at %i Hz", (rate) => {
  const ratio = rate / 16_000;
  const input = Float32Array.from({ length: 9_000 }, (_, at) => Math.sin(at / 7) * 0.9);
  const state = createResamplerState();
  const heard: number[] = [];
  for (let at = 0, length = 1; at < input.length; at += length, length = (length * 7 + 3) % 611)
    heard.push(...numbers(resampleToPcm16(input.subarray(at, at + length), ratio, state)));

  const whole = heard.map((_, index) => {
    const position = index * ratio;
    const [left = 0, right = left] = input.subarray(Math.floor(position));
    return Math.round((left + (right - left) * (position % 1)) * 32_767);
  });
  expect(heard.length).toBe(Math.floor((input.length - 1) / ratio) + 1);
  // Where a chunk ends between two samples, the next one isn't known yet.
  const apart = heard.filter((value, index) => Math.abs(value - (whole[index] as number)) > 1);
  expect(apart).toEqual([]);
});

test.each([
  [1.2, 32_767],
  [-1, -32_767],
  [-3, -32_767],
])("%d becomes %i", (sample, value) => {
  const pcm = resampleToPcm16(new Float32Array(30).fill(sample), 3, createResamplerState());
  expect(numbers(pcm)).toEqual(Array(10).fill(value));
});
