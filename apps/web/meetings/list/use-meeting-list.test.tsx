import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import { listSessions, type MeetingList, type MeetingListRow } from "@rurove/api-client/resources/sessions";
import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import {
  exampleList,
  exampleMeeting,
  exampleRecording,
} from "../../meeting-actions/testing/example-meetings";
import { changed } from "../../service/changed";
import { registerApiClient } from "../../service/registry";
import { ROUND_MS } from "./follow-meetings";
import { READ_AGAIN_MS, useMeetingList } from "./use-meeting-list";

const NOW = "2026-09-14T03:00:00Z";

beforeEach(() => void vi.useFakeTimers({ now: Date.parse(NOW) }));
afterEach(() => void vi.useRealTimers());

interface Request {
  answer: (list: MeetingList) => Promise<void>;
  fail: () => Promise<void>;
}

/** A list whose requests the test answers, in whatever order it likes; the first one at once, if it says how. */
async function openList(first?: MeetingList) {
  const requests: Request[] = [];
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  /** What the service says about one meeting alone; those that aren't here have gone. */
  const recordings = new Map<string, Partial<RecordingRecoveryInfo>>();
  const askedFor: string[] = [];
  const get = async (path: string) => {
    if (path.endsWith("/projects")) return { projects: [] };
    if (!path.includes("/sessions")) return { user_id: "me", org_id: "us" };
    const [, id] = /sessions\/(.+)\/recording/.exec(path) ?? [];
    if (id) {
      askedFor.push(id);
      const recording = recordings.get(id);
      if (!recording) throw new ApiClientError(404, "not_found", "");
      return recording;
    }
    return new Promise((resolve, reject) => {
      requests.push({
        answer: (list) => act(async () => resolve(list)),
        fail: () => act(async () => reject(new Error("offline"))),
      });
    });
  };
  registerApiClient({ get } as unknown as ApiClient);
  const { result, unmount } = renderHook(useMeetingList);
  const list = {
    now: () => result.current,
    titles: () => result.current.list?.sessions.map(({ title }) => title),
    recorder: () => result.current.list?.sessions[0]?.recording_state,
    refresh: (...changes: Parameters<typeof result.current.refresh>) =>
      act(async () => void result.current.refresh(...changes)),
    nextRound: () => pass(ROUND_MS),
    pass,
    recordings,
    askedFor,
    sent: () => requests.length,
    request: (number: number) => requests[number] as Request,
    leave: unmount,
  };
  await pass(0);
  if (first) await list.request(0).answer(first);
  return list;
}

const going = exampleRecording("going", { recorder_seen_at: NOW });
const heard = (row: MeetingListRow): Partial<RecordingRecoveryInfo> => ({
  session_status: row.session_status,
  recorder_seen_at: row.recorder_seen_at,
  state: row.recording_state ?? "unknown",
});
const other = exampleMeeting("other");

it("does not bring back what was deleted while an answer was on its way", async () => {
  const list = await openList(exampleList(going, other));
  await list.pass(READ_AGAIN_MS);
  await list.refresh({ id: "other", action: "delete" });
  expect(list.titles()).toEqual(["Meeting going"]);
  await list.request(1).answer(exampleList(going, other));
  expect(list.titles()).toEqual(["Meeting going"]);
  await list.request(list.sent() - 1).answer(exampleList(going));
  expect(list.titles()).toEqual(["Meeting going"]);
});

it("shows the newest answer, whichever arrives last", async () => {
  const list = await openList(exampleList(going));
  await list.refresh();
  await list.refresh();
  await list.request(2).answer(exampleList({ ...going, title: "Newer" }));
  await list.request(1).answer(exampleList({ ...going, title: "Older" }));
  expect(list.titles()).toEqual(["Newer"]);
});

it("is read again when somebody has changed a meeting, and once a minute", async () => {
  const list = await openList(exampleList(other));
  await act(async () => changed(listSessions));
  await list.request(1).answer(exampleList(other, exampleMeeting("new")));
  expect(list.titles()).toEqual(["Meeting other", "Meeting new"]);
  await list.pass(READ_AGAIN_MS);
  expect(list.sent()).toBe(3);
});

it.each<[string, MeetingListRow, Partial<MeetingListRow> | null]>([
  ["is paused", going, { recording_state: "paused" }],
  ["has fallen silent", going, { recorder_seen_at: "2026-09-14T02:59:30Z" }],
  ["is drafted", exampleMeeting("going", { session_status: "generating" }), { session_status: "ready" }],
  ["has gone", going, null],
])("is read again, once, when a meeting %s", async (_, row, news) => {
  const list = await openList(exampleList(row, other));
  list.recordings.set(row.id, heard(row));
  await list.nextRound();
  expect([list.askedFor, list.sent()]).toEqual([[row.id], 1]);
  if (news) list.recordings.set(row.id, heard({ ...row, ...news }));
  else list.recordings.delete(row.id);
  await list.nextRound();
  expect(list.sent()).toBe(2);
  // An older answer may still say the same.
  await list.request(1).answer(exampleList(row, other));
  await list.nextRound();
  expect(list.sent()).toBe(2);
});

it("asks only for meetings that go on, eight at a time, and for none once the page has gone", async () => {
  const many = Array.from({ length: 10 }, (_, index) => ({ ...going, id: `${index}` }));
  const bot = exampleRecording("bot", { source: "meeting_bot" });
  const stopped = exampleRecording("stopped", { recording_state: "stopped" });
  const list = await openList(exampleList(other, bot, stopped, ...many));
  for (const row of many) list.recordings.set(row.id, heard(row));
  await list.nextRound();
  expect(list.askedFor.splice(0).join("")).toBe("01234567");
  await list.nextRound();
  expect(list.askedFor.splice(0).join("")).toBe("89012345");
  list.leave();
  await list.pass(READ_AGAIN_MS);
  expect([list.askedFor, list.sent()]).toEqual([[], 1]);
});

it("keeps what is shown when asking again fails, and says so until an answer arrives", async () => {
  const list = await openList(exampleList(going, other));
  await list.refresh({ id: "other", action: "rename", title: "Renamed" });
  await list.request(1).fail();
  expect([list.titles(), list.now().refreshFailed]).toEqual([["Meeting going", "Renamed"], "saved"]);
  await list.refresh();
  await list.request(2).answer(exampleList(going));
  expect(list.now().refreshFailed).toBeNull();
  await list.pass(READ_AGAIN_MS);
  await list.request(3).fail();
  expect(list.now().refreshFailed).toBe("unread");
});

it("shows from the start that a recorder has fallen silent, until it is heard again", async () => {
  const paused = exampleRecording("1", {
    recording_state: "paused",
    recorder_seen_at: "2026-09-14T02:59:30Z",
  });
  const list = await openList(exampleList(paused));
  expect(list.recorder()).toBe("interrupted");
  await list.refresh();
  await list.request(1).answer(exampleList({ ...paused, recorder_seen_at: NOW }));
  expect(list.recorder()).toBe("paused");
});

it("loads again after the first request has failed", async () => {
  const list = await openList();
  await list.request(0).fail();
  expect(list.now().loadFailed).toBe(true);
  await act(async () => list.now().load());
  expect(list.now().loadFailed).toBe(false);
  await list.request(1).answer(exampleList(other));
  expect([list.now().loadFailed, list.titles()]).toEqual([false, ["Meeting other"]]);
});

it("hears of a second pause, also when the list has learnt by itself of what was between", async () => {
  const paused = exampleRecording("going", { recorder_seen_at: NOW, recording_state: "paused" });
  const list = await openList(exampleList(going));
  list.recordings.set("going", heard(paused));
  await list.nextRound();
  await list.request(1).answer(exampleList(paused));
  await list.nextRound();
  await list.refresh();
  await list.request(2).answer(exampleList(going));
  await list.nextRound();
  expect(list.sent()).toBe(4);
});
