import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { DAY, MINUTE } from "../../store/clock";
import { createGuessLocks } from "./guess-locks";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("whoever guesses waits ever longer, and nobody else does", () => {
  const locks = createGuessLocks();
  const waits = Array.from({ length: 13 }, () => {
    for (let guess = 0; guess < 5; guess += 1) {
      expect(locks.waitMs("guesser", "link")).toBe(0);
      locks.addWrong("guesser", "link");
    }
    expect(locks.waitMs("guest", "link")).toBe(0);
    const wait = locks.waitMs("guesser", "another link");
    vi.advanceTimersByTime(wait);
    return wait;
  });
  expect(waits.slice(0, 3)).toEqual([MINUTE, 2 * MINUTE, 4 * MINUTE]);
  expect(waits.slice(-2)).toEqual([DAY, DAY]);
  vi.advanceTimersByTime(DAY);
  for (let guess = 0; guess < 5; guess += 1) locks.addWrong("guesser", "link");
  expect(locks.waitMs("guesser", "link")).toBe(MINUTE);
});

test("against very many addresses the link itself is locked, until its day is over", () => {
  const locks = createGuessLocks();
  for (let guess = 0; guess < 500; guess += 1) {
    expect(locks.waitMs("guest", "link")).toBe(0);
    locks.addWrong(`address ${guess}`, "link");
  }
  expect([locks.waitMs("guest", "link"), locks.waitMs("guest", "another link")]).toEqual([DAY, 0]);
  vi.advanceTimersByTime(DAY);
  expect(locks.waitMs("guest", "link")).toBe(0);
});
