import type { ApiClient } from "@rurove/api-client/create-client";
import { act, renderHook } from "@testing-library/react";
import { expect, test } from "vitest";
import { registerApiClient } from "../service/registry";
import { useNewestChoice } from "./use-newest-choice";

test("of quick choices the last one is stored last, and it alone tells how it ended", async () => {
  registerApiClient({} as ApiClient);
  const requests: { value: string; end: (error?: Error) => void }[] = [];
  const { result } = renderHook(() =>
    useNewestChoice((value: string) => ({
      of: "colour",
      texts: () => ({ failed: value }),
      ifLost: "tell",
      send: () =>
        new Promise<void>((resolve, reject) => {
          requests.push({ value, end: (error) => (error ? reject(error) : resolve()) });
        }),
    })),
  );
  const choose = (value: string) => act(async () => ({ outcome: result.current.choose(value) }));
  const first = await choose("a");
  const second = await choose("b");
  const third = await choose("c");
  expect([result.current.pending?.value, requests.length]).toEqual(["c", 1]);

  await act(async () => requests[0]?.end(new Error("offline")));
  expect(await Promise.all([first.outcome, second.outcome])).toEqual([false, false]);
  expect(requests.map(({ value }) => value)).toEqual(["a", "c"]);

  await act(async () => requests[1]?.end());
  expect([await third.outcome, result.current.pending]).toEqual([true, null]);
});
