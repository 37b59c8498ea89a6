import type { ApiClient } from "@rurove/api-client/create-client";
import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { useOrgTimeZone } from "./org-time-zone";

const clientWith = (profile: Promise<object>) => ({ get: () => profile }) as unknown as ApiClient;

it.each([
  ["Asia/Ho_Chi_Minh", "Asia/Ho_Chi_Minh"],
  ["", "Asia/Tokyo"],
  ["Mars/Olympus", "Asia/Tokyo"],
])("shows dates of an organization in %j in the zone %s", async (org_timezone, zone) => {
  const { result } = renderHook(useOrgTimeZone, {
    initialProps: clientWith(Promise.resolve({ org_timezone })),
  });
  await waitFor(() => expect(result.current).toBe(zone));
});

it("ignores a profile that arrives after signing out", async () => {
  let arrive = (_profile: object) => {};
  const profile = new Promise<object>((resolve) => {
    arrive = resolve;
  });
  const { result, rerender } = renderHook(useOrgTimeZone, {
    initialProps: clientWith(profile) as ApiClient | null,
  });
  rerender(null);
  await act(async () => arrive({ org_timezone: "Europe/Paris" }));
  expect(result.current).toBe("Asia/Tokyo");
});

it("keeps the zone while a session is lost, and takes the next member's", async () => {
  const { result, rerender } = renderHook(useOrgTimeZone, {
    initialProps: clientWith(Promise.resolve({ org_timezone: "Europe/London" })) as ApiClient | null,
  });
  await waitFor(() => expect(result.current).toBe("Europe/London"));
  await act(async () => rerender(null));
  expect(result.current).toBe("Europe/London");
  rerender(clientWith(Promise.resolve({ org_timezone: "Asia/Ho_Chi_Minh" })));
  await waitFor(() => expect(result.current).toBe("Asia/Ho_Chi_Minh"));
});

it("shows the default zone while the profile can't be read, and the right one afterwards", async () => {
  vi.useFakeTimers();
  const get = vi.fn().mockRejectedValueOnce(new Error("offline"));
  get.mockResolvedValue({ org_timezone: "Europe/London" });
  const { result } = renderHook(useOrgTimeZone, { initialProps: { get } as unknown as ApiClient });
  await act(() => vi.advanceTimersByTimeAsync(0));
  expect(result.current).toBe("Asia/Tokyo");
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(result.current).toBe("Europe/London");
  vi.useRealTimers();
});
