import { EventEmitter } from "node:events";
import type { BotStreamMessage } from "@rurove/desktop-contract/bot-stream";
import type { LocalSessionState } from "@rurove/desktop-contract/local-api";
import type { ClientRequest, WebFrameMain } from "electron";
import { beforeEach, expect, test, vi } from "vitest";
import type { PageDocument } from "../../bridge/page-document";
import { createBotStreams } from "./bot-stream";

const BOT = "0d000000-0000-4000-8000-00000000000b";

let state: Pick<LocalSessionState, "epoch" | "status">;
let marker: string;
/** Answers a verification that the changed marker has caused. */
let settle: () => void;
const refresh = vi.fn(async () => state as LocalSessionState);

/** The service's end of one stream. */
const fakeRequest = (url: string) => {
  const response = Object.assign(new EventEmitter(), { pause: vi.fn(), resume: vi.fn() });
  const request = Object.assign(new EventEmitter(), { setHeader() {}, end() {}, abort: vi.fn() });
  return {
    url,
    request,
    response,
    respond: (statusCode = 200, ...rawHeaders: string[]) => {
      Object.assign(response, {
        statusCode,
        rawHeaders: ["Content-Type", "text/event-stream", ...rawHeaders],
      });
      request.emit("response", response);
    },
    send: (text: string) => response.emit("data", Buffer.from(text)),
  };
};
let sources: ReturnType<typeof fakeRequest>[];
let streams: ReturnType<typeof createBotStreams>;

const openPage = () => {
  const received: BotStreamMessage[] = [];
  const page = { isGone: false };
  const owner: PageDocument = {
    key: {} as WebFrameMain,
    current: () => !page.isGone,
    send: (_channel, message) => void (page.isGone || received.push(message as BotStreamMessage)),
  };
  return { page, owner, received };
};
let page: ReturnType<typeof openPage>;

beforeEach(() => {
  vi.useFakeTimers();
  refresh.mockClear();
  state = { epoch: "boot.1", status: "signed-in" };
  marker = "1";
  sources = [];
  page = openPage();
  streams = createBotStreams({
    apiOrigin: "https://service.example",
    session: {
      current: () => state as LocalSessionState,
      marker: () => marker,
      settle: (since) =>
        new Promise((resolve) => {
          settle = () => resolve(state as LocalSessionState);
          if (since === undefined || since === marker) settle();
        }),
      refresh,
    },
    request({ url }) {
      const source = fakeRequest(url);
      sources.push(source);
      return source.request as unknown as ClientRequest;
    },
  });
});

let count = 0;
const open = (from = page, after: number | null = null) =>
  streams.open(from.owner, {
    version: 1,
    id: `stream-${++count}`,
    epoch: "boot.1",
    sessionId: BOT,
    after,
  });
const stream = async () => {
  await open();
  const [source] = sources;
  if (!source) throw new Error("Nothing was asked of the service");
  source.respond();
  return source;
};
const acknowledge = (seq: number, from = page) =>
  streams.acknowledge(from.owner, { id: `stream-${count}`, seq });
const end = (reason: string, status: number | null = null, apiCode: string | null = null) =>
  expect.objectContaining({ kind: "end", end: { reason, status, apiCode } });
const drafts = (number: number) => "event: draft\ndata: x\n\n".repeat(number);

test("asks for what came after the last event", async () => {
  await open();
  await open(page, 41);
  const address = `https://service.example/api/v1/sessions/bots/${BOT}/live`;
  expect(sources.map(({ url }) => url)).toEqual([address, `${address}?last_event_id=41`]);
});

test("passes known events on in numbered messages, and the service's end after them", async () => {
  const { send, response } = await stream();
  send(`event: other\ndata: x\n\ndata: x\n\n${drafts(70)}`);
  response.emit("end");
  expect(page.received.map(({ seq }) => seq)).toEqual([1, 2, 3, 4]);
  const sizes = page.received.map((message) => (message.kind === "events" ? message.events.length : 0));
  expect(sizes).toEqual([0, 64, 6, 0]);
  expect(page.received.at(-1)).toEqual(end("eof"));
});

test("lets the service wait while the page is behind", async () => {
  const { send, response } = await stream();
  for (let sent = 0; sent < 8; sent += 1) send(drafts(1));
  expect(page.received).toHaveLength(8);
  expect(response.pause).toHaveBeenCalledOnce();
  acknowledge(99);
  acknowledge(3, openPage());
  expect(page.received).toHaveLength(8);
  response.resume.mockClear();
  acknowledge(3);
  expect(page.received).toHaveLength(9);
  expect(response.resume).toHaveBeenCalledOnce();

  send(drafts(200));
  vi.advanceTimersByTime(30_000);
  expect(page.received.at(-1)).toEqual(end("operation_timeout"));
  expect(page.received.map(({ seq }) => seq)).toEqual(page.received.map((_, index) => index + 1));
});

test("gives up on a service that sends on regardless", async () => {
  const { send, request } = await stream();
  for (let sent = 0; sent < 8; sent += 1) send(drafts(1));
  for (let sent = 0; sent < 3; sent += 1) send(`event: draft\ndata: ${"x".repeat(400_000)}\n\n`);
  expect(page.received.at(-1)).toEqual(end("response_too_large"));
  expect(request.abort).toHaveBeenCalledOnce();
});

test.each([
  [20_000, "operation_timeout", () => {}],
  [45_000, "operation_timeout", (source: ReturnType<typeof fakeRequest>) => source.respond()],
])("waits %i ms for a sign of life", async (wait, reason, begin) => {
  await open();
  begin(sources[0] as ReturnType<typeof fakeRequest>);
  vi.advanceTimersByTime(wait - 1);
  expect(page.received).not.toContainEqual(end(reason));
  vi.advanceTimersByTime(1);
  expect(page.received.at(-1)).toEqual(end(reason));
});

test("ends after half an hour, however lively", async () => {
  const { send } = await stream();
  for (let minute = 0; minute < 60; minute += 1) {
    send(":\n\n");
    vi.advanceTimersByTime(30_000);
  }
  expect(page.received.at(-1)).toEqual(end("deadline"));
});

test("tells why the service refuses", async () => {
  const refuse = async (status: number, body: string, ...headers: string[]) => {
    sources = [];
    await open();
    sources[0]?.respond(status, ...headers);
    sources[0]?.send(body);
    sources[0]?.response.emit("end");
    await vi.advanceTimersByTimeAsync(0);
    return page.received.at(-1);
  };
  expect(await refuse(401, `{"error":{"code":"unauthorized"}}`)).toEqual(
    end("http_status", 401, "unauthorized"),
  );
  expect(refresh).toHaveBeenCalledOnce();
  expect(await refuse(500, `{"error":{"code":"Not A Code"}}`)).toEqual(end("http_status", 500));
  expect(await refuse(200, "", "Set-Cookie", "a=b, meeting_session=x")).toEqual(end("unsafe_target", 200));
  await open();
  Object.assign(sources[1]?.response ?? {}, { statusCode: 200, rawHeaders: ["Content-Type", "text/html"] });
  sources[1]?.request.emit("response", sources[1].response);
  expect(page.received.at(-1)).toEqual(end("unsupported_media", 200));
});

test("a page has four streams, each under its own id", async () => {
  for (let opened = 0; opened < 4; opened += 1) expect(await open()).toEqual({ ok: true, value: null });
  expect(await open()).toEqual({ ok: false, code: "operation_busy" });
  expect(await open(openPage())).toEqual({ ok: true, value: null });
  count -= 1;
  expect(await open(openPage())).toEqual({ ok: false, code: "invalid_argument" });
});

test.each<[code: string, change: () => void]>([
  ["session_stale", () => Object.assign(state, { epoch: "boot.2" })],
  ["auth_required", () => Object.assign(state, { status: "select-org" })],
  ["untrusted_sender", () => Object.assign(page.page, { isGone: true })],
  ["operation_cancelled", () => queueMicrotask(streams.dispose)],
])("is not begun when it is too late: %s", async (code, change) => {
  change();
  expect(await open()).toEqual({ ok: false, code });
  expect([sources, page.received]).toEqual([[], []]);
});

test("a new ticket holds events back until the same member is confirmed", async () => {
  const { send } = await stream();
  marker = "2";
  send(drafts(1));
  expect(page.received).toHaveLength(1);
  settle();
  await vi.waitFor(() => expect(page.received).toHaveLength(2));

  marker = "3";
  send(drafts(1));
  state = { epoch: "boot.2", status: "signed-in" };
  settle();
  await vi.waitFor(() => expect(page.received.at(-1)).toEqual(end("session_stale")));
});

test("signing in or out ends it with a word, closing it or leaving the page without", async () => {
  await stream();
  streams.revoke();
  expect(page.received.at(-1)).toEqual(end("session_stale"));

  const told = page.received.length;
  await open();
  streams.close(openPage().owner, `stream-${count}`);
  expect(sources[1]?.request.abort).not.toHaveBeenCalled();
  streams.close(page.owner, `stream-${count}`);
  expect(sources[1]?.request.abort).toHaveBeenCalledOnce();
  await open();
  page.page.isGone = true;
  streams.releaseStale();
  expect(sources[2]?.request.abort).toHaveBeenCalledOnce();
  expect(page.received).toHaveLength(told);
});
