import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createSharedMeeting } from "./create-shared-meeting";

const segment = (seq: number, text = String(seq)) =>
  ({ id: `s${seq}`, seq, text_original: text }) as TranscriptSearchMatch;

/** A share as the service has it; its fields may be changed at any moment. */
function pretendShare() {
  const share = {
    gate: {
      kind: "meeting",
      grant_version: "1",
      expires_at: null as string | null,
      content: { minutes: true, transcript: true, audio: false },
    } as object,
    grant: "1",
    said: [segment(0), segment(1)],
    failure: null as Error | null,
    asked: [] as string[],
    streams: [] as ReadableStreamDefaultController<Uint8Array>[],
  };
  const answer = (path: string) => {
    if (share.failure) throw share.failure;
    const { pathname, searchParams } = new URL(path, "http://service");
    const what = pathname.split("/").at(-1) as string;
    share.asked.push(what);
    if (what === "gate") return share.gate;
    if (what === "content") return { title: "会議", grant_version: share.grant, minutes: null, audio: null };
    const from = Number(searchParams.get("cursor") ?? 0);
    const to = from + Number(searchParams.get("limit"));
    const has_more = to < share.said.length;
    return {
      segments: share.said.slice(from, to),
      next_cursor: String(Math.min(to, share.said.length)),
      has_more,
      snapshot_complete: !has_more,
      grant_version: share.grant,
    };
  };
  const client = {
    get: async (path: string) => answer(path),
    stream: async (_path: string, signal: AbortSignal) => {
      const body = new ReadableStream<Uint8Array>({
        start(controller) {
          share.streams.push(controller);
          signal.addEventListener("abort", () => controller.error(signal.reason));
        },
      });
      return new Response(body);
    },
  } as unknown as ApiClient;
  const send = (name: string, data: object) =>
    share.streams
      .at(-1)
      ?.enqueue(new TextEncoder().encode(`event: ${name}\ndata: ${JSON.stringify(data)}\n\n`));
  return Object.assign(share, { client, send });
}

let close = () => {};
beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  close();
  vi.useRealTimers();
});

const follow = async (share: ReturnType<typeof pretendShare>) => {
  const meeting = createSharedMeeting(share.client, "id");
  close = meeting.open();
  await vi.advanceTimersByTimeAsync(0);
  return {
    ...meeting,
    shown: () => {
      const { status, content, segments, isComplete } = meeting.state.getState();
      return [status, content?.title ?? null, segments.length, isComplete];
    },
  };
};
const LIVE = { kind: "live", grant_version: "1", expires_at: null, content: { transcript: true } };

test("a long transcript comes in parts, and what has been read isn't asked for again", async () => {
  const share = pretendShare();
  share.said = Array.from({ length: 1200 }, (_, seq) => segment(seq));
  const { shown } = await follow(share);
  expect(shown()).toEqual(["ready", "会議", 1000, false]);
  await vi.advanceTimersByTimeAsync(2000);
  expect(shown()).toEqual(["ready", "会議", 1200, true]);
  expect(share.asked.filter((what) => what === "transcript")).toHaveLength(6);
});

test("what was taken back is gone with the next look, and nobody loses the rest in between", async () => {
  const share = pretendShare();
  share.said = Array.from({ length: 300 }, (_, seq) => segment(seq));
  const { shown, state } = await follow(share);
  const [kept] = state.getState().segments;
  const seen = new Set<string>();
  state.subscribe(() => seen.add([...shown(), state.getState().segments[0] === kept].join()));
  share.gate = { ...share.gate, grant_version: "2" };
  share.grant = "2";
  share.said = share.said.filter(({ seq }) => seq !== 1 && seq !== 299);
  await vi.advanceTimersByTimeAsync(2000);
  expect([...seen]).toEqual([300, 299, 298].map((count) => `ready,会議,${count},true,true`));
  share.gate = { auth_required: "passcode" };
  await vi.advanceTimersByTimeAsync(2000);
  expect(shown()).toEqual(["ready", null, 0, false]);
  expect(state.getState().gate).toEqual(share.gate);
});

test("what isn't shared any more goes at once, and the rest stays although a part was just refused", async () => {
  const share = pretendShare();
  const { shown, state } = await follow(share);
  const { get } = share.client;
  const statuses = new Set<string>();
  state.subscribe(() => statuses.add(state.getState().status));
  share.client.get = async <T>(path: string) => {
    if (!path.includes("/transcript")) return get<T>(path);
    // Taken out between the gate and this request
    share.gate = { ...share.gate, grant_version: "2", content: { minutes: true, transcript: false } };
    share.grant = "2";
    throw new ApiClientError(403, "forbidden", "");
  };
  await vi.advanceTimersByTimeAsync(2000);
  expect(shown()).toEqual(["ready", "会議", 0, false]);
  expect([...statuses]).toEqual(["ready"]);
});

test.each([
  ["no answer", new TypeError("offline"), ["offline", "会議", 2, true]],
  ["a broken service", new ApiClientError(503, "service_unavailable", ""), ["offline", "会議", 2, true]],
  ["a refusal", new ApiClientError(404, "not_found", ""), ["unavailable", null, 0, false]],
  ["the wrong account", new ApiClientError(403, "forbidden", ""), ["stranger", null, 0, false]],
])("after %s", async (_, failure, expected) => {
  const share = pretendShare();
  const { shown } = await follow(share);
  share.failure = failure;
  await vi.advanceTimersByTimeAsync(2000);
  expect(shown()).toEqual(expected);
  share.failure = null;
  await vi.advanceTimersByTimeAsync(2000);
  expect(shown()).toEqual(["ready", "会議", 2, true]);
});

test("whoever listened to a meeting that ends learns that, and nothing is asked for any more", async () => {
  const share = pretendShare();
  share.gate = LIVE;
  const { shown } = await follow(share);
  share.send("ready", {});
  await vi.advanceTimersByTimeAsync(0);
  share.failure = new ApiClientError(410, "share.ended", "");
  share.send("end", {});
  await vi.advanceTimersByTimeAsync(0);
  expect(shown()).toEqual(["ended", null, 0, false]);
  share.failure = null;
  const looks = share.asked.length;
  window.dispatchEvent(new Event("focus"));
  await vi.advanceTimersByTimeAsync(120_000);
  expect(share.asked).toHaveLength(looks);
});

test("the meeting is gone at the very moment when the link ends, also without a connection", async () => {
  const share = pretendShare();
  share.gate = { ...share.gate, expires_at: new Date(Date.now() + 60_500).toISOString() };
  const { shown } = await follow(share);
  share.failure = new TypeError("offline");
  await vi.advanceTimersByTimeAsync(60_000);
  expect(shown()[1]).toBe("会議");
  await vi.advanceTimersByTimeAsync(500);
  expect(shown()).toEqual(["unavailable", null, 0, false]);
});

test("whose clock is ahead sees what the service lets him see", async () => {
  const share = pretendShare();
  share.gate = { ...share.gate, expires_at: new Date(Date.now() - 60_000).toISOString() };
  const { shown } = await follow(share);
  await vi.advanceTimersByTimeAsync(4000);
  expect(shown()).toEqual(["ready", "会議", 2, true]);
});

test("an answer that comes after the end of the link shows nothing any more", async () => {
  const share = pretendShare();
  const { shown, state } = await follow(share);
  share.gate = { ...share.gate, grant_version: "2", expires_at: new Date(Date.now() + 3000).toISOString() };
  share.grant = "2";
  const { get } = share.client;
  share.client.get = async <T>(path: string) => {
    if (path.endsWith("/content")) await new Promise((resolve) => setTimeout(resolve, 2000));
    return get<T>(path);
  };
  await vi.advanceTimersByTimeAsync(3500);
  expect(shown()).toEqual(["unavailable", null, 0, false]);
  const draw = vi.fn();
  state.subscribe(draw);
  await vi.advanceTimersByTimeAsync(1000);
  expect(draw).not.toHaveBeenCalled();
});

test("a look that brings nothing new draws nothing anew", async () => {
  const share = pretendShare();
  const { state } = await follow(share);
  const draw = vi.fn();
  state.subscribe(draw);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(draw).not.toHaveBeenCalled();
});

test("somebody who has just entered sees the meeting, although an older look is under way", async () => {
  const share = pretendShare();
  const grant = share.gate;
  share.gate = { auth_required: "passcode" };
  const { shown, refresh } = await follow(share);
  const older = refresh();
  const entered = refresh();
  share.gate = grant;
  await Promise.all([older, entered]);
  expect(shown()[1]).toBe("会議");
});

test("words of a running meeting come by the stream, and drafts go when nobody speaks on", async () => {
  const share = pretendShare();
  share.gate = LIVE;
  const { shown, state } = await follow(share);
  share.send("ready", {});
  await vi.advanceTimersByTimeAsync(2000);
  const looks = share.asked.length;
  share.send("segments", { segments: [segment(5), segment(1, "直した文")] });
  share.send("draft", { tail: [], interim: [{ text: "次", speaker: "1" }], translation: [] });
  await vi.advanceTimersByTimeAsync(5000);
  expect(share.asked).toHaveLength(looks);
  expect(shown()).toEqual(["ready", "会議", 3, true]);
  expect(state.getState().segments[1]?.text_original).toBe("直した文");
  expect(state.getState().draft?.interim).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1000);
  expect(state.getState().draft).toBeNull();
});

test("while somebody speaks on, what he has said before isn't drawn anew", async () => {
  const share = pretendShare();
  share.gate = LIVE;
  const { state } = await follow(share);
  const speak = async (text: string) => {
    share.send("draft", { tail: [segment(2)], interim: [{ text, speaker: "1" }], translation: [] });
    await vi.advanceTimersByTimeAsync(0);
    return state.getState().draft;
  };
  const [before, after] = [await speak("次"), await speak("次は")];
  expect(after?.interim[0]?.text).toBe("次は");
  expect(after?.tail).toBe(before?.tail);
});

test("a stream that breaks off is opened again, ever more patiently", async () => {
  const share = pretendShare();
  share.gate = LIVE;
  await follow(share);
  const opened = [];
  for (let second = 0; second <= 40; second += 1) {
    const stream = share.streams.at(-1);
    if (share.streams.length > opened.length) {
      opened.push(second);
      stream?.close();
    }
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(opened).toEqual([0, 1, 3, 8, 23, 38]);
});
