import { ApiClientError } from "@rurove/api-client/create-client";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createRemoteSearch, type TranscriptSearchPage } from "./create-remote-search";

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const matches = (...ids: string[]) => ids.map((id) => ({ id }) as TranscriptSearchMatch);
const page = (ids: string[], next_cursor: string | null = null) => ({
  matches: matches(...ids),
  next_cursor,
});
const stale = () => new ApiClientError(409, "conflict", "");

/** A search whose requests the test answers by hand. */
const searching = (term = "量産") => {
  const asked: {
    term: string;
    cursor?: string;
    answer: (page: TranscriptSearchPage) => void;
    fail: (error: Error) => void;
  }[] = [];
  const load = (asking: string, cursor?: string) =>
    new Promise<TranscriptSearchPage>((answer, fail) => {
      asked.push({ term: asking, cursor, answer, fail });
    });
  const search = createRemoteSearch();
  const follow = (words: string, revision = 0, edition = 0) =>
    search.follow(words, { load, revision, edition });
  const after = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms);
    return asked.map(({ cursor }) => cursor);
  };
  follow(term);
  return { search, asked, follow, after, found: () => search.getSnapshot().matches.map(({ id }) => id) };
};

test("one request after the last key; the answer to older words is dropped", async () => {
  const { asked, follow, after, found } = searching("量");
  await after(200);
  follow("量産");
  await after(250);
  expect(asked.map(({ term }) => term)).toEqual(["量産"]);
  follow("量産日");
  asked[0]?.answer(page(["old"]));
  await after(250);
  asked[1]?.answer(page(["a"]));
  await after(0);
  expect(found()).toEqual(["a"]);
});

test("what may have gone is looked for anew, with the same words", async () => {
  const { asked, follow, after, found } = searching();
  await after(250);
  asked[0]?.answer(page(["a", "cut"]));
  await after(0);
  follow("量産", 0, 1);
  expect(found()).toEqual([]);
  await after(250);
  asked[1]?.answer(page(["a"]));
  await after(0);
  expect(found()).toEqual(["a"]);
});

test("a transcript that grows asks only for the last page again, once, and adds what is new", async () => {
  const { search, asked, follow, after, found } = searching();
  await after(250);
  asked[0]?.answer(page(["a", "b"], "2"));
  await after(0);
  const more = search.loadMore();
  follow("量産", 1);
  follow("量産", 2);
  asked[1]?.answer(page(["c"]));
  expect(await more).toHaveLength(3);
  expect(await after(499)).toEqual([undefined, "2"]);
  expect(await after(1)).toEqual([undefined, "2", "2"]);
  asked[2]?.answer(page(["c", "d"]));
  await after(1000);
  expect(found()).toEqual(["a", "b", "c", "d"]);
  expect(asked).toHaveLength(3);
});

test("a page that no longer fits begins anew without a word; on the first page the same refusal is an error", async () => {
  const { search, asked, after, found } = searching();
  await after(250);
  asked[0]?.answer(page(["a"], "2"));
  await after(0);
  const more = search.loadMore();
  asked[1]?.fail(stale());
  expect(await more).toBeNull();
  expect(search.getSnapshot()).toMatchObject({ matches: [], loading: true, error: false });
  expect(await after(500)).toEqual([undefined, "2", undefined]);
  asked[2]?.fail(stale());
  await after(0);
  expect(search.getSnapshot()).toMatchObject({ loading: false, error: true });
  search.retry();
  await after(500);
  asked[3]?.answer(page(["b"]));
  await after(0);
  expect(found()).toEqual(["b"]);
});
