// @vitest-environment node
import type { ApiClient } from "@rurove/api-client/create-client";
import type { AssistantQuestion } from "@rurove/api-client/resources/assistant";
import { afterEach, expect, it, vi } from "vitest";
import { ANSWER_SILENCE_MS, streamAssistantAnswer } from "./stream-assistant-answer";
import { clientStreaming } from "./testing/client-streaming";

afterEach(() => {
  vi.useRealTimers();
});

const question = { request_id: "1", surface: "live" } as AssistantQuestion;
const { signal } = new AbortController();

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
