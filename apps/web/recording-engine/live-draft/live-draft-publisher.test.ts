import type { ApiClient } from "@rurove/api-client/create-client";
import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { createLiveDraftPublisher, trimLiveDraft } from "./create-live-draft-publisher";

const EMPTY: LiveDraft = { tail: [], interim: [], translation: [] };
let calls: string[];
let listeners: number | Error;
const client = {
  post: async () => {
    calls.push(`ticket ${Date.now()}`);
    return { ticket: "t", expires_in: 60 };
  },
  put: async () => {
    calls.push(`draft ${Date.now()}`);
    if (listeners instanceof Error) throw listeners;
    return { listeners };
  },
} as unknown as ApiClient;

beforeEach(() => {
  vi.useFakeTimers({ now: 10_000 });
  calls = [];
  listeners = 0;
});
afterEach(() => void vi.useRealTimers());

it("asks now and then whether anybody listens, and hurries when somebody does", async () => {
  const publisher = createLiveDraftPublisher(client, "s", "r", () => EMPTY);
  publisher.setEnabled(true);
  await vi.advanceTimersByTimeAsync(0);
  publisher.notify();
  await vi.advanceTimersByTimeAsync(2999);
  expect(calls).toEqual(["ticket 10000", "draft 10000"]);
  listeners = 2;
  await vi.advanceTimersByTimeAsync(1);
  publisher.notify();
  await vi.advanceTimersByTimeAsync(200);
  expect(calls.slice(2)).toEqual(["draft 13000", "draft 13200"]);
  publisher.stop();
  publisher.notify();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(calls).toHaveLength(4);
});

it("takes a new ticket after a failure and before the old one ends", async () => {
  const publisher = createLiveDraftPublisher(client, "s", "r", () => EMPTY);
  listeners = new Error("gone");
  publisher.setEnabled(true);
  await vi.advanceTimersByTimeAsync(0);
  listeners = 0;
  await vi.advanceTimersByTimeAsync(57_000);
  expect(calls.filter((call) => call.startsWith("ticket"))).toEqual(["ticket 10000", "ticket 13000"]);
  await vi.advanceTimersByTimeAsync(3000);
  expect(calls.filter((call) => call.startsWith("ticket"))).toHaveLength(3);
  publisher.stop();
});

it("leaves out a final that is too long, and the beginning of a draft", () => {
  const long = "x".repeat(5000);
  const final = {
    seq: 1,
    speaker_key: "",
    t_start_ms: 0,
    t_end_ms: 1,
    text_original: "a",
    text_translation: null,
  };
  const trimmed = trimLiveDraft({
    tail: [...Array.from({ length: 30 }, (_, seq) => ({ ...final, seq })), { ...final, text_original: long }],
    interim: [{ text: `${long}end`, speaker: "" }],
    translation: [],
  });
  expect(trimmed.tail.map(({ seq }) => seq)).toEqual(Array.from({ length: 20 }, (_, index) => index + 10));
  expect(trimmed.interim[0]?.text).toMatch(/^x{3997}end$/);
});
