import { beforeEach, expect, test } from "vitest";
import { createPcmMixer, type PcmMixer } from "./pcm-mixer";

const MS = 16;
/** Every sample that was given out, at its place; what was left out stays empty. */
let heard: number[];
let mixer: PcmMixer;
let now: number;
beforeEach(() => {
  heard = [];
  now = 0;
  mixer = createPcmMixer((pcm, { sampleStart, sampleEnd }) => {
    const samples = new Int16Array(pcm.slice().buffer);
    expect(samples.length).toBe(sampleEnd - sampleStart);
    expect(sampleStart).toBeGreaterThanOrEqual(heard.length);
    samples.forEach((sample, at) => {
      heard[sampleStart + at] = sample;
    });
  });
});

/** Sound whose samples count on from `from`. */
const count = (from: number, ms: number) =>
  new Uint8Array(Int16Array.from({ length: ms * MS }, (_, at) => from + at).buffer);
const level = (value: number, ms: number) => new Uint8Array(new Int16Array(ms * MS).fill(value).buffer);
const wait = (ms: number) => {
  for (const end = now + ms; now < end; ) {
    now += 100;
    mixer.advance(now);
  }
};
const runs = () =>
  Array.from(heard).reduce<[number | undefined, number][]>((all, _, at) => {
    const last = all.at(-1);
    if (last && last[0] === heard[at]) last[1] += 1 / MS;
    else all.push([heard[at], 1 / MS]);
    return all;
  }, []);

test("sources of different pace are added up sample by sample", () => {
  mixer.add("mic");
  mixer.add("display");
  for (let at = 0; at < 800; at += 10) {
    mixer.feed("mic", count(at * MS, 10));
    if (at % 40 === 30) mixer.feed("display", level(3, 40));
    mixer.advance(at);
  }
  expect(heard).toEqual(Array.from({ length: 800 * MS }, (_, at) => at + 3));
});

test("two loud sources don't wrap around", () => {
  mixer.add("mic");
  mixer.add("display");
  mixer.feed("mic", level(30_000, 80));
  mixer.feed("display", level(30_000, 80));
  mixer.advance(0);
  expect(runs()).toEqual([[32_767, 80]]);
});

test("a late source holds the others up only for a while, keeps its words and catches up in its pauses", () => {
  mixer.add("mic");
  mixer.add("display");
  mixer.feed("mic", level(1, 4_000));
  wait(1_900);
  expect(heard).toEqual([]);
  wait(300);
  expect(runs()).toEqual([[1, 4_000]]);

  // What it said meanwhile, then what it says while the microphone goes on.
  const words = [level(1_000, 800), level(0, 3_200), level(2_000, 400), level(0, 800), level(3_000, 800)];
  for (const word of words)
    for (let at = 0; at < word.length; at += 2_560) mixer.feed("display", word.slice(at, at + 2_560));
  mixer.feed("mic", level(1, 2_000));
  mixer.advance(now);
  expect(runs()).toEqual([
    [1, 4_000],
    [1_001, 800],
    [2_001, 400],
    [3_001, 800],
  ]);
});

test("time that nobody heard is left out, and time that one missed is silent", () => {
  mixer.add("mic");
  mixer.add("display");
  for (const source of ["mic", "display"]) {
    mixer.feed(source, level(1, 80));
    mixer.skip(source, 1_000 * MS);
    mixer.feed(source, level(1, 80));
  }
  mixer.skip("display", 160 * MS);
  mixer.feed("mic", level(1, 160));
  mixer.advance(0);
  expect(runs()).toEqual([
    [2, 80],
    [undefined, 1_000],
    [2, 80],
    [1, 160],
  ]);
});

test("a source that ends is heard to its end and waited for no longer", () => {
  mixer.add("old");
  mixer.add("new");
  mixer.feed("old", level(1, 80));
  mixer.end("old");
  mixer.feed("new", level(5, 240));
  mixer.advance(0);
  expect(runs()).toEqual([
    [6, 80],
    [5, 160],
  ]);
});

test("a computer that slept is not taken for a source that is late", () => {
  mixer.add("mic");
  mixer.advance(0);
  mixer.advance(60_000);
  mixer.feed("mic", level(1, 80));
  mixer.advance(60_001);
  expect(runs()).toEqual([[1, 80]]);
});
