import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { SEGMENT_NOT_SAVED_KEY, type TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import "fake-indexeddb/auto";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { readRows } from "../../kept-here/read-kept";
import { underWay } from "../../saving/under-way";
import { registerApiClient } from "../../service/registry";
import { createMarksStore, type TranscriptMark } from "./create-marks-store";

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const record = (seq: number) =>
  ({
    id: `id${seq}`,
    seq,
    text_original: `Sentence ${seq}`,
    t_start_ms: seq * 1000,
  }) as TranscriptSearchMatch;
const sentence = (id: string | null, seq: number | null): TranscriptMark => ({
  id,
  seq,
  speakerKey: "1",
  startMs: 0,
  endMs: null,
  text: "as the page has it",
  translation: null,
});
const live = (seq: number) => sentence(null, seq);
const stored = (seq: number) => sentence(`id${seq}`, null);

/** A service that keeps marks, and refuses the next requests with what the test wants. */
const marking = (userId?: string) => {
  const held = new Set<number>();
  const refusals: Error[] = [];
  const asked: string[] = [];
  const answer = async <T>(request: string, value: () => T) => {
    asked.push(request);
    const refusal = refusals.shift();
    if (refusal) throw refusal;
    return value();
  };
  const client = {
    get: () => answer("GET", () => ({ marks: [...held].map(record) })),
    post: (_: string, { seq, segment_id = "" }: { seq?: number; segment_id?: string }) => {
      const marked = seq ?? Number(segment_id.slice(2));
      return answer(`POST ${seq ?? segment_id}`, () => {
        held.add(marked);
        return record(marked);
      });
    },
    delete: (path: string) =>
      answer(`DELETE ${path.split("/").at(-1)}`, () => held.delete(Number(path.split("/id").at(-1)))),
  } as unknown as ApiClient;
  registerApiClient(client, userId ? { userId, orgId: "a" } : null);
  const store = createMarksStore(client, "meeting");
  const wait = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
  return {
    store,
    held,
    refusals,
    asked,
    wait,
    marked: () => store.getSnapshot().marks.map(({ seq }) => seq),
  };
};

const notSaved = () => new ApiClientError(409, "conflict", "", { message_key: SEGMENT_NOT_SAVED_KEY });

test("a sentence marked while it is spoken is asked for until it is stored; then the review finds it", async () => {
  const { store, refusals, asked, held, wait } = marking();
  const offline = new TypeError("offline");
  refusals.push(notSaved(), offline, offline, new ApiClientError(503, "", ""));
  store.toggle(live(7));
  expect(store.isMarked(live(7))).toBe(true);
  await wait(1000 + 2000 + 3999);
  expect([asked.length, held.size]).toEqual([4, 0]);
  await wait(1);
  expect([...held]).toEqual([7]);
  expect(store.isMarked(stored(7))).toBe(true);
});

test("what is marked while the session is lost comes with the next one, and to nobody else", async () => {
  const lost = marking("misaki");
  lost.refusals.push(new ApiClientError(401, "not_authenticated", ""));
  lost.store.toggle(live(7));
  await lost.wait(60_000);
  lost.store.toggle(live(8));
  expect([lost.marked(), lost.asked]).toEqual([[7, 8], ["POST 7"]]);
  const waiting = async () => (await readRows("texts"))?.flatMap(({ draft }) => draft);
  await vi.waitUntil(async () => (await waiting())?.length === 2);

  const other = marking("kenji");
  const next = marking("misaki");
  await vi.waitUntil(async () => (await waiting())?.length === 0);
  expect([next.held, next.marked(), other.marked()]).toEqual([new Set([7, 8]), [7, 8], []]);
});

test("marked and unmarked at once is one request each, in their order", async () => {
  const { store, asked, held, wait } = marking();
  store.toggle(live(3));
  store.toggle(live(3));
  await wait();
  expect(asked).toEqual(["POST 3", "DELETE id3"]);
  expect(held.size).toBe(0);
});

test("the same sentence marked on two pages stands in the list once, and one press takes it back", async () => {
  const { store, refusals, held, wait, marked } = marking();
  refusals.push(notSaved());
  store.toggle(live(5));
  await wait();
  store.toggle(stored(5));
  await wait(20_000);
  expect(marked()).toEqual([5]);
  store.unmark(stored(5));
  await wait(20_000);
  expect([marked(), held.size, store.isMarked(live(5))]).toEqual([[], 0, false]);
});

test("what the service refuses for good goes back to what it has", async () => {
  const { store, refusals, held, wait, marked } = marking();
  held.add(1).add(9).add(2);
  store.load();
  await wait();
  expect(marked()).toEqual([1, 2, 9]);
  refusals.push(new ApiClientError(403, "forbidden", ""), new ApiClientError(404, "not_found", ""));
  store.toggle(live(4));
  await wait();
  store.unmark(live(2));
  expect(marked()).toEqual([1, 9]);
  await wait();
  expect(marked()).toEqual([1, 2, 9]);
});

test("a mark that is refused for good is told, also where marks are shown, and none that is tried again", async () => {
  const { store, refusals, held, wait } = marking();
  store.subscribe(() => {});
  refusals.push(notSaved(), new ApiClientError(403, "forbidden", ""));
  store.toggle(live(1));
  store.toggle(stored(2));
  await wait(1000);
  expect([...held]).toEqual([1]);
  expect(underWay().getState().failed).toHaveLength(1);
});
