import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { runAt } from "./run-at";
import { DAY_MS } from "./time-zone";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("what is due in two months doesn't happen today", () => {
  const action = vi.fn();
  runAt(Date.now() + 60 * DAY_MS, action);
  vi.advanceTimersByTime(59 * DAY_MS);
  expect(action).not.toHaveBeenCalled();
  vi.advanceTimersByTime(DAY_MS);
  expect(action).toHaveBeenCalledOnce();
});
