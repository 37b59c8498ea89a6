// @vitest-environment node
import { createApiClient } from "@rurove/api-client/create-client";
import { IDBFactory } from "fake-indexeddb";
import "fake-indexeddb/auto";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { readKept } from "../kept-here/read-kept";
import { deliverKeptRecordings } from "./deliver-kept-recordings";
import { createSentenceJournal } from "./safekeeping/sentence-journal";

// What other files of this process have kept is not this one's.
vi.stubGlobal("indexedDB", new IDBFactory());

const MINUTE_MS = 60_000;
const OWNER = { userId: "misaki", orgId: "komorebi" };

beforeEach(() => {
  vi.stubGlobal("window", new EventTarget());
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  [503, 1],
  [403, 60],
  [404, 60],
])("what was refused with %i stays, and is sent again after minutes: %i", async (status, minutes) => {
  let isRefused = true;
  const requests: string[] = [];
  const client = createApiClient({
    baseUrl: "",
    async fetch(url) {
      requests.push(url);
      return isRefused ? Response.json({ error: { code: "refused" } }, { status }) : Response.json({});
    },
  });
  const journal = createSentenceJournal(OWNER, { sessionId: "m", recorderId: undefined });
  const said = { speaker_key: "1", t_start_ms: 0, t_end_ms: 900, text_ja: "はい。", text_translated: null };
  journal.keep({ seq: 1, ...said, source_language_durations: null });
  journal.close();
  const waiting = () => readKept((database) => database.count("sentences"));
  const pass = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms);
    // Whatever it has read and written by then
    for (let turns = 0; turns < 9; turns += 1) await waiting();
  };

  const end = deliverKeptRecordings(client, OWNER);
  await pass(0);
  isRefused = false;
  for (let minute = 1; minute < minutes; minute += 1) await pass(MINUTE_MS);
  expect([requests.length, await waiting()]).toEqual([1, 1]);
  await pass(MINUTE_MS);
  await pass(MINUTE_MS);
  expect([requests.length, await waiting()]).toEqual([2, 0]);
  end();
});
