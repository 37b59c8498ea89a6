import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { DAY_MS } from "./time-zone";
import { useNewDay, useToday } from "./use-today";

beforeEach(() => void vi.useFakeTimers({ now: Date.parse("2026-09-24T14:30:00Z") }));
afterEach(() => void vi.useRealTimers());

test("whoever works past midnight goes on in the next day, and in the one after that", () => {
  const onNewDay = vi.fn();
  const { result } = renderHook(() => {
    useNewDay("Asia/Tokyo", onNewDay);
    return useToday("Asia/Tokyo");
  });
  window.dispatchEvent(new Event("focus"));
  expect(result.current).toBe("2026-09-24");
  expect(onNewDay).not.toHaveBeenCalled();
  for (const day of ["2026-09-25", "2026-09-26"]) {
    act(() => vi.advanceTimersByTime(DAY_MS));
    expect(result.current).toBe(day);
  }
  expect(onNewDay).toHaveBeenCalledTimes(2);
});

test("a computer that was asleep at midnight learns of the new day when its member returns", () => {
  const { result } = renderHook(() => useToday("Asia/Tokyo"));
  vi.setSystemTime(Date.parse("2026-09-25T00:00:00Z"));
  expect(result.current).toBe("2026-09-24");
  act(() => void window.dispatchEvent(new Event("focus")));
  expect(result.current).toBe("2026-09-25");
});
