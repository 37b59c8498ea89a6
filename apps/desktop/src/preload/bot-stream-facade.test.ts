import { EventEmitter } from "node:events";
import type { BotFeedEvent } from "@rurove/desktop-contract/bot-stream";
import type { IpcRenderer } from "electron";
import { beforeEach, expect, test, vi } from "vitest";
import { EVENTS, MESSAGES } from "../wire/channels";
import { createBotStreamFacade } from "./bot-stream-facade";
import { createShellChannels, type Track } from "./shell-channels";

vi.mock("electron", () => ({}));

const streamAck = MESSAGES.acknowledgeStream.channel;
const streamClose = MESSAGES.closeStream.channel;
const streamEvent = EVENTS.streamed.channel;
const request = (id: string) => ({
  version: 1 as const,
  id,
  epoch: "boot.1",
  sessionId: "0d000000-0000-4000-8000-00000000000b",
  after: null,
});

let shell: EventEmitter;
const send = vi.fn();
const invoke = vi.fn(async (): Promise<unknown> => ({ ok: true, value: null }));
let heard: BotFeedEvent[];
let api: ReturnType<typeof createBotStreamFacade>;
let leave: () => void;

beforeEach(() => {
  vi.clearAllMocks();
  shell = new EventEmitter();
  heard = [];
  const ipc = { invoke, send, on: shell.on.bind(shell), off: shell.off.bind(shell) };
  const leavings = new Set<() => void>();
  const track: Track = (unsubscribe) => {
    leavings.add(unsubscribe);
    return () => leavings.delete(unsubscribe);
  };
  leave = () => {
    for (const unsubscribe of leavings) unsubscribe();
  };
  api = createBotStreamFacade(createShellChannels(track, ipc as unknown as IpcRenderer), track);
});

const open = (id = "stream-1", listener = (event: BotFeedEvent): unknown => heard.push(event)) =>
  api.openBotStream(request(id), listener);
const say = (seq: number, rest: object, id = "stream-1") => shell.emit(streamEvent, {}, { id, seq, ...rest });
const events = (...data: string[]) => ({
  kind: "events",
  events: data.map((each) => ({ event: "final", data: each, lastEventId: "" })),
});
const end = (reason: string) => ({ kind: "end", reason, status: null, apiCode: null });

test("delivers events one by one and acknowledges each message that was dealt with", () => {
  open();
  say(1, { kind: "open" });
  say(2, events("a", "b"));
  say(3, { kind: "end", end: { reason: "eof", status: null, apiCode: null } });
  say(4, events("late"));
  expect(heard.map((event) => ("data" in event ? event.data : event.kind))).toEqual([
    "open",
    "a",
    "b",
    "end",
  ]);
  expect(send.mock.calls).toEqual([1, 2].map((seq) => [streamAck, { id: "stream-1", seq }]));
  expect(shell.listenerCount(streamEvent)).toBe(0);
});

test("a gap in the numbers ends the stream on both sides", () => {
  open();
  say(1, { kind: "open" });
  say(3, events("a"));
  expect(heard.at(-1)).toEqual(end("internal_error"));
  expect(send.mock.lastCall).toEqual([streamClose, "stream-1"]);
});

test("a listener that closes the stream hears no more of it", () => {
  const close = open("stream-1", (event) => {
    heard.push(event);
    close();
  });
  say(1, events("a", "b"));
  expect(heard).toHaveLength(1);
  expect(send.mock.calls).toEqual([[streamClose, "stream-1"]]);
});

test.each([
  ["a refusal", async () => ({ ok: false, code: "auth_required" }), "auth_required"],
  ["an unknown refusal", async () => ({ ok: false, code: "other" }), "internal_error"],
  ["no answer", async () => undefined, "transport_unavailable"],
  ["a lost channel", () => Promise.reject(new Error("gone")), "transport_unavailable"],
])("%s ends it", async (_, answer, reason) => {
  invoke.mockImplementationOnce(answer);
  open();
  await vi.waitFor(() => expect(heard).toEqual([end(reason)]));
});

test("the fifth stream is refused after the call; leaving the page closes the others", async () => {
  for (const id of ["stream-1", "stream-2", "stream-3", "stream-4", "stream-5"]) open(id);
  expect(heard).toEqual([]);
  await Promise.resolve();
  expect(heard).toEqual([end("operation_busy")]);
  leave();
  expect(send.mock.calls.map(([channel]) => channel)).toEqual(Array(4).fill(streamClose));
});
