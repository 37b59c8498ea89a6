import { ApiClientError } from "@rurove/api-client/create-client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { askUntil } from "./ask-until";

beforeEach(() => vi.useFakeTimers({ now: 0 }));
afterEach(() => vi.useRealTimers());

test("what is soon done is soon seen, and a question that fails is asked again", async () => {
  const askedAt: number[] = [];
  const ask = async () => {
    askedAt.push(Date.now());
    if (askedAt.length === 2) throw new TypeError("offline");
    return askedAt.length;
  };
  const outcome = askUntil(ask, (count) => (count === 6 ? "done" : null), new AbortController().signal);
  await vi.runAllTimersAsync();
  expect(await outcome).toBe("done");
  expect(askedAt).toEqual([0, 1000, 3000, 6000, 11_000, 16_000]);
});

test("nobody goes on asking for a meeting that is gone", async () => {
  const ask = vi.fn(async () => {
    throw new ApiClientError(404, "not_found", "");
  });
  const asked = askUntil(ask, () => null, new AbortController().signal);
  await expect(asked).rejects.toThrow(ApiClientError);
  expect(ask).toHaveBeenCalledOnce();
});
