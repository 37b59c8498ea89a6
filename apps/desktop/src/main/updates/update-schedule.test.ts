import { afterEach, beforeEach, expect, test, vi } from "vitest";
import {
  scheduleUpdateChecks,
  UPDATE_CHECK_INTERVAL_MS,
  UPDATE_CHECK_RETRY_MS,
  UPDATE_FIRST_CHECK_DELAY_MS,
} from "./update-schedule";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("checks go on until there is nothing more to find, sooner after one that came to nothing", async () => {
  let more = true;
  const check = vi.fn(async () => ({ state: "idle" }));
  const stop = scheduleUpdateChecks({ check, more: () => more });
  const checksAfter = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms);
    return check.mock.calls.length;
  };
  expect(await checksAfter(UPDATE_FIRST_CHECK_DELAY_MS)).toBe(1);
  expect(await checksAfter(UPDATE_CHECK_RETRY_MS)).toBe(1);
  check.mockResolvedValue({ state: "deferred" });
  expect(await checksAfter(UPDATE_CHECK_INTERVAL_MS - UPDATE_CHECK_RETRY_MS)).toBe(2);
  expect(await checksAfter(UPDATE_CHECK_RETRY_MS)).toBe(3);
  more = false;
  expect(await checksAfter(UPDATE_CHECK_RETRY_MS)).toBe(4);
  expect(await checksAfter(UPDATE_CHECK_INTERVAL_MS)).toBe(4);
  stop();
});
