import { expect, test } from "vitest";
import { SentPcmClock } from "./sent-pcm-clock";

/** Two seconds from 10 s on in two frames, a pause, then one second from 60 s on. */
const clock = new SentPcmClock(2);
clock.append(16_000, 10_000);
clock.append(16_000, 11_000);
clock.append(16_000, 60_000);

test("joining frames are one stretch", () => {
  expect([clock.spans.length, clock.sentMs]).toEqual([2, 3_000]);
});

test.each([
  ["in one stretch", 500, 1_750, { tStartMs: 10_500, tEndMs: 11_750 }],
  ["after the pause", 2_100, 2_900, { tStartMs: 60_100, tEndMs: 60_900 }],
  ["across the pause", 1_200, 2_700, { tStartMs: 11_200, tEndMs: 60_700 }],
  ["after the pause, that begins a little early", 1_800, 2_700, { tStartMs: 60_000, tEndMs: 60_700 }],
  ["before the pause, that ends a little late", 1_200, 2_100, { tStartMs: 11_200, tEndMs: 12_000 }],
  ["up to the pause", 1_000, 2_000, { tStartMs: 11_000, tEndMs: 12_000 }],
  ["from the end of the pause on", 2_000, 2_500, { tStartMs: 60_000, tEndMs: 60_500 }],
  ["later than anything sent", 2_900, 3_100, null],
  ["backwards", 900, 800, null],
  ["without an end", 900, null, null],
])("an utterance %s", (_, start, end, times) => {
  expect(clock.map(start, end)).toEqual(times);
});

test("any position has its time", () => {
  expect([clock.sessionMs(250), clock.sessionMs(2_500), clock.sessionMs(4_000)]).toEqual([
    10_250,
    60_500,
    null,
  ]);
});

test.each([
  [16_000, 60_500, "Sent PCM session intervals overlap"],
  [0, 70_000, "Invalid sent PCM interval"],
  [16_000, Number.NaN, "Invalid sent PCM interval"],
])("%i samples at %d ms are refused", (samples, startMs, message) => {
  expect(() => clock.append(samples, startMs)).toThrow(new RangeError(message));
});
