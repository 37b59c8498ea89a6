import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { underWay } from "../../saving/under-way";
import { getApiClient, registerApiClient } from "../../service/registry";
import { draftMinutes, TEMPLATE_GONE } from "./draft-minutes";

const BEFORE = { version: 1, revision: 1, startedAt: "run 1" };
const PAGE = { title: "Weekly", isHere: () => true, onOvertaken: vi.fn() };
const record = (state: string, started_at: string, version = 1) => ({
  minutes: { version, items: [] },
  generation: { state, started_at, failure_reason: state === "failed" ? "no answer" : null },
});
const OLD = record("idle", "run 1");
const conflict = (message_key?: string) =>
  new ApiClientError(409, "conflict", "", message_key ? { message_key } : undefined);
const gone = (message_key?: string) =>
  new ApiClientError(404, "not_found", "", message_key ? { message_key } : undefined);

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** The answer to the request, what the service has on record afterwards, and how it ends. */
test.each<[string, answer: object, records: object[], outcome: object]>([
  [
    "a run of the usual length",
    { status: "generating" },
    [record("running", "run 2"), record("idle", "run 2", 2)],
    { kind: "ready" },
  ],
  [
    "a failed read in between",
    { status: "generating" },
    [new TypeError(), record("idle", "run 2", 2)],
    { kind: "ready" },
  ],
  [
    "a run that fails",
    { status: "generating" },
    [record("failed", "run 2")],
    { kind: "failed", reason: "no answer" },
  ],
  [
    "a lost answer to a request that was taken up",
    new TypeError(),
    [OLD, record("running", "run 2"), record("idle", "run 2", 2)],
    { kind: "ready" },
  ],
  [
    "a lost answer after a failed run",
    new TypeError(),
    [record("failed", "run 1"), record("failed", "run 2")],
    { kind: "failed" },
  ],
  ["a request that never arrived", new TypeError(), [OLD, OLD, OLD, OLD, OLD], { kind: "lost" }],
  [
    "a run that another window has begun",
    conflict(),
    [record("running", "run 2"), record("idle", "run 2", 2)],
    { kind: "ready" },
  ],
  ["a draft that somebody else has changed", conflict("minutes_changed"), [], { kind: "refused" }],
  ["no right to it", new ApiClientError(403, "forbidden", ""), [], { kind: "refused" }],
  ["a template that was deleted meanwhile", gone(), [OLD], { kind: "refused", error: gone(TEMPLATE_GONE) }],
  ["a meeting that was deleted meanwhile", gone(), [gone()], { kind: "refused", error: gone() }],
])("%s", async (_, answer, records, outcome) => {
  const give = async (value: unknown) => {
    if (value instanceof Error) throw value;
    return value;
  };
  const client = { post: () => give(answer), get: () => give(records.shift()) } as unknown as ApiClient;
  registerApiClient(client);
  const drafted = draftMinutes(client, "meeting", {}, BEFORE, new AbortController().signal, PAGE);
  await vi.runAllTimersAsync();
  expect(await drafted).toMatchObject(outcome);
  expect(records).toEqual([]);
});

test("a draft that somebody has corrected since it was read is not written anew", async () => {
  const post = vi.fn(async () => ({ status: "generating" }));
  const get = async () => ({ ...OLD, minutes: { version: 1, revision: 2, items: [] } });
  const client = { post, get } as unknown as ApiClient;
  registerApiClient(client);
  const request = { expected_version: 1 };
  const outcome = await draftMinutes(client, "meeting", request, BEFORE, new AbortController().signal, PAGE);
  expect(outcome).toMatchObject({ kind: "refused", error: conflict("minutes_changed") });
  expect(post).not.toHaveBeenCalled();
});

test.each([
  ["is no failure once the service makes them", record("running", "run 2"), 0],
  ["is told where they aren't made", OLD, 1],
])("an order that lost its page and its answer %s", async (_, stored, count) => {
  const post = () => Promise.reject(new TypeError());
  registerApiClient({ post, get: async () => stored } as unknown as ApiClient);
  const ended = new AbortController();
  const page = { ...PAGE, isHere: () => false };
  const drafted = draftMinutes(getApiClient(), "meeting", {}, BEFORE, ended.signal, page).catch(() => {});
  await vi.advanceTimersByTimeAsync(0);
  ended.abort();
  await drafted;
  expect(
    underWay()
      .getState()
      .failed.map(({ errand }) => errand.texts().failed),
  ).toHaveLength(count);
});
