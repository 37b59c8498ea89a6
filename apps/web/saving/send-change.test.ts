import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { renderHook, waitFor } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { registerApiClient } from "../service/registry";
import { useAnswer } from "../service/use-answer";
import { type Change, sendChange } from "./send-change";
import type { Sendable } from "./send-once";
import { underWay } from "./under-way";

type Fate = "lostBefore" | "lostAfter" | number;

/** A service that makes notes, each request id once, and a way there that loses what it is told to lose. */
let notes: string[];
let ids: Set<string>;
let fates: Fate[];

const make = (text: string): Change<string> => ({
  of: "notes",
  texts: () => ({ done: `made ${text}`, failed: `not made ${text}` }),
  ifLost: "again",
  async send(_client, requestId) {
    const fate = fates.shift();
    if (typeof fate === "number") throw new ApiClientError(fate, "", "");
    if (fate === "lostBefore") throw new TypeError("offline");
    if (!ids.has(requestId)) notes.push(text);
    ids.add(requestId);
    if (fate === "lostAfter") throw new TypeError("offline");
    return text;
  },
});
const here = () => true;
const gone = () => false;
const outcomeOf = (running: Promise<unknown>) =>
  running.then(
    () => "done",
    () => "failed",
  );

beforeEach(() => {
  registerApiClient({} as ApiClient);
  notes = [];
  ids = new Set();
  fates = [];
});

const find = async () => notes[0] ?? null;
test.each<[Sendable<string>["ifLost"], Fate[], outcome: string, made: number]>([
  ["again", ["lostAfter"], "done", 1],
  ["again", ["lostBefore", "lostAfter"], "failed", 1],
  ["again", [403], "failed", 0],
  ["tell", ["lostBefore"], "failed", 0],
  [find, ["lostBefore"], "done", 1],
  [find, ["lostBefore", "lostAfter"], "done", 1],
  [find, [500], "failed", 0],
  [async () => Promise.reject(new TypeError("offline")), ["lostAfter"], "failed", 1],
])("if its answer gets lost: %s, after %s it is %s", async (ifLost, ways, outcome, made) => {
  fates = ways;
  expect([await outcomeOf(sendChange({ ...make("a"), ifLost }, here)), notes.length]).toEqual([
    outcome,
    made,
  ]);
});

test("the same wish is one request while it is under way, and after its answer got lost", async () => {
  const wish = { ...make("a"), wish: "a" };
  fates = ["lostAfter", "lostAfter"];
  const [first, second] = [sendChange(wish, here), sendChange(wish, here)];
  expect([await outcomeOf(first), await outcomeOf(second), notes]).toEqual(["failed", "failed", ["a"]]);
  await sendChange(wish, here);
  expect(notes).toEqual(["a"]);
  // It is known to be done: now it is wished for once more.
  await sendChange(wish, here);
  expect(notes).toEqual(["a", "a"]);
});

test("what a notice tries again is the same wish: it may have been done although it was called failed", async () => {
  const { getState, retry } = underWay();
  fates = ["lostAfter", "lostAfter"];
  await outcomeOf(sendChange(make("a"), gone));
  for (const failure of getState().failed) retry(failure);
  await expect.poll(() => getState().done?.done).toBe("made a");
  expect(notes).toEqual(["a"]);
});

test("who does it anew by himself reads no longer that it failed", async () => {
  const { getState } = underWay();
  fates = [503, 503];
  await outcomeOf(sendChange(make("a"), gone));
  await outcomeOf(sendChange(make("b"), gone));
  await sendChange(make("a"), here);
  const told = () => getState().failed.map(({ errand }) => errand.texts().failed);
  await expect.poll(told).toEqual(["not made b"]);
});

test("who has gone on reads what came of it, and can try again", async () => {
  const { getState, retry } = underWay();
  fates = [503, 503, 403];
  await outcomeOf(sendChange(make("seen"), here));
  await outcomeOf(sendChange(make("a"), gone));
  await outcomeOf(sendChange(make("b"), gone));
  const { failed, running } = getState();
  expect(running).toEqual([]);
  expect(failed.map(({ errand, isFinal }) => [errand.texts().failed, isFinal])).toEqual([
    ["not made a", false],
    ["not made b", true],
  ]);

  if (failed[0]) retry(failed[0]);
  await expect.poll(() => getState().done?.done).toBe("made a");
  expect([notes, getState().failed.length]).toEqual([["a"], 1]);
});

test.each([
  ["goes on with it", false],
  ["begins anew after another sign-in, with what that one has kept", true],
])("the next editor of what couldn't be saved %s", async (_, signsInAgain) => {
  const member = { userId: "u", orgId: "o" };
  registerApiClient({} as ApiClient, member);
  const saving = {};
  fates = [503];
  await outcomeOf(sendChange({ ...make("a"), editor: { kind: "note", saving } }, gone));
  if (signsInAgain) registerApiClient({} as ApiClient, member);
  expect(underWay().getState().failed).toHaveLength(1);
  expect(underWay().takeBack("note")).toBe(signsInAgain ? undefined : saving);
  expect(underWay().getState().failed).toEqual([]);
});

test("what has failed has the page ask anew", async () => {
  let rights = 0;
  const askRights = async () => rights;
  const { result } = renderHook(() => useAnswer(askRights));
  await waitFor(() => expect(result.current.data).toBe(0));
  rights = 1;
  fates = [403];
  await outcomeOf(sendChange(make("a"), here));
  await waitFor(() => expect(result.current.data).toBe(1));
});
