import type { ApiClient } from "@rurove/api-client/create-client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createMemberSearch } from "./create-member-search";

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test("another page of the members comes too late when others have been found meanwhile", async () => {
  const answers: ((names: string[], next_cursor?: string) => void)[] = [];
  const asked: (string | null)[][] = [];
  const get = (path: string) =>
    new Promise((resolve) => {
      const { searchParams } = new URL(path, "https://service.example");
      asked.push([searchParams.get("q"), searchParams.get("cursor")]);
      answers.push((names, next_cursor) =>
        resolve({
          me: null,
          users: names.map((id) => ({ id, display_name: id, email: "" })),
          next_cursor: next_cursor ?? null,
          total: 3,
        }),
      );
    });
  const search = createMemberSearch({ get } as unknown as ApiClient, "meeting");
  await vi.advanceTimersByTimeAsync(0);
  answers[0]?.(["Ryo", "Lan"], "2");
  await vi.advanceTimersByTimeAsync(0);

  search.search("yui");
  void search.loadMore();
  await vi.advanceTimersByTimeAsync(200);
  expect(asked).toEqual([
    [null, null],
    [null, "2"],
    ["yui", null],
  ]);
  answers[2]?.(["Yui"]);
  answers[1]?.(["Ken"]);
  await vi.advanceTimersByTimeAsync(0);
  expect(search.getState().options?.users.map(({ id }) => id)).toEqual(["Yui"]);
});
