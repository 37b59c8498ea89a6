import { expect, test } from "vitest";
import { QuietDetector } from "./quiet-detector";

const sound = (level: number, ms: number) =>
  new Uint8Array(Int16Array.from({ length: ms * 16 }, (_, at) => (at % 2 ? level : -level)).buffer);

test.each([
  ["silence after speech, once it has lasted", 1_000, 0, [false, true]],
  ["a whisper after loud speech", 1_000, 150, [false, true]],
  ["speech that goes on more softly", 1_000, 250, [false, false]],
  ["a whisper in a quiet room", 150, 150, [false, false]],
])("%s", (_, before, after, quiet) => {
  const detector = new QuietDetector();
  expect(detector.feed(sound(before, 2_000))).toBe(false);
  expect([detector.feed(sound(after, 380)), detector.feed(sound(after, 20))]).toEqual(quiet);
  expect(detector.feed(sound(before, 20))).toBe(false);
});
