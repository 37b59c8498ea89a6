import { expect, test } from "vitest";
import { createPresenceDetector } from "./create-presence-detector";

test("asks when a meeting falls silent, and rests once somebody has answered", () => {
  const detector = createPresenceDetector({ blockMs: 1_000 });
  const block = (level: number) => [detector.tick(level, 500), detector.tick(level, 500)];
  expect(block(0.5)).toEqual([null, null]);
  expect(block(0.01)).toEqual([null, "ask"]);
  expect(block(0.01)).toEqual([null, "remind"]);
  expect([block(0.5), detector.asking]).toEqual([[null, "clear"], false]);
  expect(block(0.01)).toEqual([null, "ask"]);
  detector.confirm();
  expect([block(0.01), detector.asking]).toEqual([[null, null], false]);
  expect(block(0.5)).toEqual([null, null]);
  expect(block(0.01)).toEqual([null, "ask"]);
});

test("a timer that comes hours late counts as a moment", () => {
  const detector = createPresenceDetector();
  detector.tick(1, 600_000 * 2);
  expect(Array.from({ length: 118 }, () => detector.tick(0, 5_000))).not.toContain("ask");
});
