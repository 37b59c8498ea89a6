import { expect, test, vi } from "vitest";
import { createFinishingTime } from "./create-finishing-time";

test("an hour of sound doesn't take an hour, and the time follows what is really done", () => {
  vi.useFakeTimers();
  const MINUTE_MS = 60_000;
  const timeFor = createFinishingTime();
  expect(timeFor(50 * MINUTE_MS)).toBe(10 * MINUTE_MS);
  vi.advanceTimersByTime(MINUTE_MS);
  expect(timeFor(30 * MINUTE_MS)).toBe(1.5 * MINUTE_MS);
  expect(timeFor(null)).toBeNull();
  // The next stop begins anew.
  expect(timeFor(5 * MINUTE_MS)).toBe(MINUTE_MS);
});
