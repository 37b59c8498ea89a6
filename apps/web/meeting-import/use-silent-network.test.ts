import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { registerApiClient } from "../service/registry";
import { useSilentNetwork } from "./use-silent-network";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("a silent network is told while a file is on its way, until the service is heard again", async () => {
  const get = vi.fn<() => Promise<unknown>>(async () => ({}));
  registerApiClient({ get } as never);
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  const { result } = renderHook(() => useSilentNetwork(true));
  await pass(60_000);
  expect(result.current).toBe(false);
  get.mockImplementation(() => new Promise(() => {}));
  await pass(30_000);
  expect(result.current).toBe(true);
  get.mockRejectedValue(Object.assign(new Error("busy"), { status: 503 }));
  await pass(10_000);
  expect(result.current).toBe(false);
});
