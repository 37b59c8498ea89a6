import type { ApiClient } from "@rurove/api-client/create-client";
import type { MeetingList } from "@rurove/api-client/resources/sessions";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import {
  exampleList,
  exampleMeeting,
  exampleRecording,
} from "../../meeting-actions/testing/example-meetings";
import { createMeetingList, MEETING_LIST_POLL_MS } from "./create-meeting-list";

beforeEach(() => void vi.useFakeTimers({ now: Date.parse("2026-09-14T03:00:00Z") }));
afterEach(() => void vi.useRealTimers());

interface Request {
  answer: (list: MeetingList) => Promise<void>;
  fail: () => Promise<void>;
}

/** A list whose requests the test answers, in whatever order it likes; the first one at once, if it says how. */
async function openList(first?: MeetingList) {
  const requests: Request[] = [];
  const settled = () => vi.advanceTimersByTimeAsync(0);
  const get = vi.fn((path: string) => {
    if (path.endsWith("/projects")) return Promise.resolve({ projects: [] });
    return new Promise((resolve, reject) => {
      requests.push({
        async answer(list) {
          resolve(list);
          await settled();
        },
        async fail() {
          reject(new Error("offline"));
          await settled();
        },
      });
    });
  });
  const meetings = createMeetingList({ get } as unknown as ApiClient);
  meetings.start();
  if (first) await requests[0]?.answer(first);
  return {
    meetings,
    titles: () => meetings.getState().list?.sessions.map(({ title }) => title),
    recorder: () => meetings.getState().list?.sessions[0]?.recording_state,
    nextPoll: () => vi.advanceTimersByTimeAsync(MEETING_LIST_POLL_MS),
    sent: () => requests.length,
    request: (number: number) => requests[number] as Request,
  };
}

const going = exampleRecording("going");
const other = exampleMeeting("other");

it("does not bring back what was deleted while an answer was on its way", async () => {
  const list = await openList(exampleList(going, other));
  await list.nextPoll();
  void list.meetings.refresh({ id: "other", action: "delete" });
  expect(list.titles()).toEqual(["Meeting going"]);
  await list.request(1).answer(exampleList(going, other));
  expect(list.titles()).toEqual(["Meeting going"]);
  await list.request(2).answer(exampleList(going));
  expect(list.titles()).toEqual(["Meeting going"]);
});

it("shows the newest answer, whichever arrives last", async () => {
  const list = await openList(exampleList(going));
  void list.meetings.refresh();
  await list.nextPoll();
  await list.request(2).answer(exampleList({ ...going, title: "Newer" }));
  await list.request(1).answer(exampleList({ ...going, title: "Older" }));
  expect(list.titles()).toEqual(["Newer"]);
});

it("asks again only while something is going on, and one request at a time", async () => {
  const list = await openList(exampleList(going));
  await list.nextPoll();
  await list.nextPoll();
  expect(list.sent()).toBe(2);
  await list.request(1).answer(exampleList(other));
  await list.nextPoll();
  expect(list.sent()).toBe(2);
});

it("keeps what is shown when asking again fails, and says so until an answer arrives", async () => {
  const list = await openList(exampleList(going, other));
  void list.meetings.refresh({ id: "other", action: "rename", title: "Renamed" });
  await list.request(1).fail();
  expect(list.titles()).toEqual(["Meeting going", "Renamed"]);
  expect(list.meetings.getState().refreshFailed).toBe("saved");
  await list.nextPoll();
  await list.request(2).answer(exampleList(going));
  expect(list.meetings.getState().refreshFailed).toBeNull();
  await list.nextPoll();
  await list.request(3).fail();
  expect(list.meetings.getState().refreshFailed).toBe("unread");
});

it("marks a recording whose recorder has fallen silent, until the recorder is heard again", async () => {
  const paused = exampleRecording("1", {
    recording_state: "paused",
    recorder_seen_at: "2026-09-14T02:59:34Z",
  });
  const list = await openList(exampleList(paused));
  await list.nextPoll();
  expect(list.recorder()).toBe("interrupted");
  await list.request(1).answer(exampleList(paused));
  expect(list.recorder()).toBe("interrupted");
  await list.nextPoll();
  await list.request(2).answer(exampleList({ ...paused, recorder_seen_at: "2026-09-14T03:00:09Z" }));
  expect(list.recorder()).toBe("paused");
});

it("draws nothing anew when nothing has changed, and only the changed meeting when one has", async () => {
  const list = await openList(exampleList(going, other));
  const draw = vi.fn();
  list.meetings.subscribe(draw);
  const before = list.meetings.getState().list?.sessions;
  const copy = () => structuredClone([going, other]) as [typeof going, typeof other];

  void list.meetings.refresh();
  await list.request(1).answer(exampleList(...copy()));
  expect(draw).not.toHaveBeenCalled();

  void list.meetings.refresh();
  const [first, second] = copy();
  await list.request(2).answer(exampleList(first, { ...second, title: "Renamed" }));
  const after = list.meetings.getState().list?.sessions;
  expect([after?.[0] === before?.[0], after?.[1]?.title]).toEqual([true, "Renamed"]);
});

it.each(["load", "check"] as const)("%s loads again after the first request has failed", async (again) => {
  const list = await openList();
  await list.request(0).fail();
  expect(list.meetings.getState().loadFailed).toBe(true);
  void list.meetings[again]();
  await list.request(1).answer(exampleList(other));
  expect([list.meetings.getState().loadFailed, list.titles()]).toEqual([false, ["Meeting other"]]);
});
