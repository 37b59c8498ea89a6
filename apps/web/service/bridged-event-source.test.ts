import type { BotFeedEvent, BotStreams } from "@rurove/desktop-contract/bot-stream";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { BridgedEventSource, setBotStreamOpener } from "./bridged-event-source";
import { createBotStreamOpener } from "./local-bot-feed";

const LIVE = "https://service.example/api/v1/sessions/bots/0d-b/live";
const close = vi.fn();
const openBotStream = vi.fn<BotStreams["openBotStream"]>(() => close);
const say = (event: BotFeedEvent) => openBotStream.mock.lastCall?.[1](event);

beforeEach(() => {
  vi.clearAllMocks();
  setBotStreamOpener(createBotStreamOpener({ openBotStream }, { epoch: "boot.1" }));
});
afterEach(() => setBotStreamOpener(null));

test.each([
  [LIVE, null],
  [`${LIVE}?last_event_id=12`, 12],
])("%s begins after %s", (url, after) => {
  new BridgedEventSource(url);
  expect(openBotStream.mock.lastCall?.[0]).toMatchObject({
    epoch: "boot.1",
    sessionId: "0d-b",
    after,
    id: expect.stringMatching(/^bot_[0-9a-f]{32}$/),
  });
});

test("listeners hear their events, and at the end why it ended", () => {
  const source = new BridgedEventSource(LIVE);
  const heard: unknown[] = [];
  for (const name of ["open", "final", "message", "error"])
    source.addEventListener(name, (event) => heard.push([event.type, (event as MessageEvent).data]));
  say({ kind: "open" });
  expect(source.readyState).toBe(BridgedEventSource.OPEN);
  say({ kind: "message", event: "final", data: "a", lastEventId: "1" });
  say({ kind: "end", reason: "eof", status: null, apiCode: null });
  say({ kind: "message", event: "final", data: "late", lastEventId: "2" });
  expect(heard).toEqual([
    ["open", undefined],
    ["final", "a"],
    ["error", undefined],
  ]);
  expect(source.failure).toEqual({ reason: "eof", status: null, apiCode: null });
  expect(source.readyState).toBe(BridgedEventSource.CLOSED);
});

test("a source that the page closes is silent", () => {
  const source = new BridgedEventSource(LIVE);
  const failed = vi.fn();
  source.addEventListener("error", failed);
  source.close();
  say({ kind: "end", reason: "eof", status: null, apiCode: null });
  expect(close).toHaveBeenCalledOnce();
  expect(failed).not.toHaveBeenCalled();
});

test.each([
  ["another address", "https://service.example/api/v1/sessions", () => {}],
  ["nobody signed in", LIVE, () => setBotStreamOpener(null)],
])("with %s it fails once, after the page has begun to listen", async (_, url, prepare) => {
  prepare();
  const source = new BridgedEventSource(url);
  const failed = vi.fn();
  source.addEventListener("error", failed);
  expect(source.readyState).toBe(BridgedEventSource.CLOSED);
  await Promise.resolve();
  expect(failed).toHaveBeenCalledOnce();
  expect(openBotStream).not.toHaveBeenCalled();
});
