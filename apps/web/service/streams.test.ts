// @vitest-environment node
import type { ApiClient } from "@rurove/api-client/create-client";
import type { AssistantQuestion } from "@rurove/api-client/resources/assistant";
import { afterEach, expect, it, vi } from "vitest";
import { createShareClient } from "./create-share-client";
import { readSharedLiveStream } from "./read-shared-live-stream";
import { ANSWER_SILENCE_MS, streamAssistantAnswer } from "./stream-assistant-answer";

afterEach(() => {
  vi.useRealTimers();
});

const question = { request_id: "1", surface: "live" } as AssistantQuestion;
const { signal } = new AbortController();

/** Sends the text in pieces that respect neither characters nor lines. */
function clientStreaming(text: string): ApiClient {
  const bytes = new TextEncoder().encode(text);
  const body = new ReadableStream({
    start(controller) {
      for (let at = 0; at < bytes.length; at += 5) controller.enqueue(bytes.slice(at, at + 5));
      controller.close();
    },
  });
  return { stream: async () => new Response(body) } as unknown as ApiClient;
}

it("follows a shared meeting to its end", async () => {
  const heard: unknown[] = [];
  const client = clientStreaming(
    'event: ready\ndata: {}\n\n: still here\n\nevent: segments\n\nevent: segments\ndata: {"segments":["予算"]}\n\nevent: end\n\nevent: draft\ndata: {}\n\n',
  );
  await readSharedLiveStream(
    client,
    "id",
    {
      onReady: () => heard.push("ready"),
      onSegments: (segments) => heard.push(segments),
      onDraft: (draft) => heard.push(draft),
    },
    signal,
  );
  expect(heard).toEqual(["ready", ["予算"]]);
});

it("hands over an answer block by block", async () => {
  const onBlock = vi.fn();
  const client = clientStreaming(
    'event: block\ndata: {"index":0,"block":{"text":"月末"}}\n\nevent: done\ndata: {"text":"q"}\n\n',
  );
  await expect(streamAssistantAnswer(client, "id", question, { onBlock }, signal)).resolves.toEqual({
    text: "q",
  });
  expect(onBlock).toHaveBeenCalledExactlyOnceWith(0, { text: "月末" });
});

it.each([
  [
    'event: error\ndata: {"status":403,"error":{"code":"seat.required"}}\n\n',
    { status: 403, code: "seat.required" },
  ],
  ["event: block\n\n", { message: "The answer stream ended before the answer" }],
])("rejects an answer that does not come: %s", async (text, expected) => {
  const answer = streamAssistantAnswer(clientStreaming(text), "id", question, { onBlock: () => {} }, signal);
  await expect(answer).rejects.toMatchObject(expected);
});

it("gives up on a stream that falls silent", async () => {
  vi.useFakeTimers();
  const stream = (_path: string, streamSignal: AbortSignal) =>
    new Promise((_resolve, reject) => {
      streamSignal.addEventListener("abort", () => reject(streamSignal.reason));
    });
  const client = { stream } as unknown as ApiClient;
  const answer = streamAssistantAnswer(client, "id", question, { onBlock: () => {} }, signal);
  const rejected = expect(answer).rejects.toThrow("The answer stream fell silent");
  await vi.advanceTimersByTimeAsync(ANSWER_SILENCE_MS);
  await rejected;
});

it("shows the share token to nobody but the shared meetings", async () => {
  const fetch = vi.fn(async (_url: string, _init: RequestInit) => new Response("{}"));
  const client = createShareClient({ baseUrl: "", token: "secret", fetch });
  await client.get("/api/v1/shared-meetings/1/gate");
  expect(new Headers(fetch.mock.calls[0]?.[1].headers).get("x-meeting-share")).toBe("secret");
  await expect(client.get("/api/v1/auth/me")).rejects.toThrow("only supports shared meeting routes");
  await expect(client.get("/api/v1/shared-meetings/../auth/me")).rejects.toThrow();
  expect(fetch).toHaveBeenCalledTimes(1);
});
