import type { ApiClient } from "@rurove/api-client/create-client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createRecipientSearch } from "./create-recipient-search";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Has 600 members, and tells 50 at a time; each page begins with the last one of the page before. */
function openSearch() {
  const asked: string[] = [];
  const client = {
    async get(path: string) {
      const query = new URL(path, "https://service.example").searchParams;
      asked.push(query.toString());
      const from = Number(query.get("cursor") ?? 0);
      const first = Math.max(from - 1, 0);
      const users = Array.from({ length: 50 }, (_, place) => ({ id: `m${first + place}` }));
      return { users, next_cursor: from + 50 < 600 ? String(from + 50) : null };
    },
  };
  const search = createRecipientSearch(client as unknown as ApiClient, "s");
  search.open();
  return { search, asked };
}

test("three quick letters ask once, without blanks around them, and the next page repeats nobody", async () => {
  const { search, asked } = openSearch();
  for (const text of [" a", " ab", " abc "]) search.search(text);
  await vi.advanceTimersByTimeAsync(249);
  expect(asked).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(asked).toEqual(["q=abc&limit=50"]);
  search.loadMore();
  search.loadMore();
  await vi.advanceTimersByTimeAsync(0);
  expect(asked.slice(1)).toEqual(["q=abc&cursor=50&limit=50"]);
  const ids = search.getState().users.map(({ id }) => id);
  expect(new Set(ids).size).toBe(ids.length);
  expect(ids.at(-1)).toBe("m98");
});

test("an answer to earlier words is dropped, also when the list has been closed", async () => {
  const { search } = openSearch();
  search.search("");
  vi.advanceTimersByTime(250);
  search.end();
  await vi.advanceTimersByTimeAsync(0);
  expect(search.getState()).toMatchObject({ users: [], isLoading: false });
});

test("names of people chosen earlier are looked for once, and not without end", async () => {
  const { search, asked } = openSearch();
  await search.lookUp(["m70"]);
  expect(search.getState().known).toHaveProperty("m70");
  expect(asked).toHaveLength(2);
  await search.lookUp(["m70", "m599"]);
  expect(search.getState().known).not.toHaveProperty("m599");
  expect(asked).toHaveLength(12);
  await search.lookUp(["m599"]);
  expect(asked).toHaveLength(12);
});
