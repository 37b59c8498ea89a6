import type {
  AnnouncedRequest,
  LocalApiResponse,
  LocalSessionState,
} from "@rurove/desktop-contract/local-api";
import type { WebFrameMain } from "electron";
import { beforeEach, expect, test, vi } from "vitest";
import type { PageDocument } from "../../bridge/page-document";
import { createLocalProxy } from "./proxy";
import { LocalTransportError, type OutgoingRequest } from "./transport";

const answer: LocalApiResponse = { status: 200, headers: [], body: null };

const createDocument = () => {
  let present = true;
  const owner: PageDocument = { key: {} as WebFrameMain, current: () => present, send() {} };
  const leave = () => {
    present = false;
  };
  return { owner, leave };
};

let state: Pick<LocalSessionState, "epoch" | "status">;
let page: ReturnType<typeof createDocument>;
let other: ReturnType<typeof createDocument>;
/** Requests on their way to the service, each waiting for its answer. */
let sent: {
  readonly request: OutgoingRequest;
  readonly signal: AbortSignal;
  readonly answer: (response: LocalApiResponse) => void;
}[];
const refresh = vi.fn(async () => state as LocalSessionState);
let proxy: ReturnType<typeof createLocalProxy>;

beforeEach(() => {
  state = { epoch: "boot.1", status: "signed-in" };
  page = createDocument();
  other = createDocument();
  sent = [];
  refresh.mockClear();
  proxy = createLocalProxy({
    session: { settle: async () => state as LocalSessionState, marker: () => "", refresh },
    transport: {
      send: (request, signal) =>
        new Promise((resolve, reject) => {
          sent.push({ request, signal, answer: resolve });
          signal.addEventListener("abort", () => reject(new LocalTransportError("operation_cancelled")));
        }),
    },
    features: [],
  });
});

let count = 0;
const ask = (from = page, id = `request-${++count}`, rest: Partial<AnnouncedRequest> = {}) =>
  proxy.request(
    {
      version: 1,
      id,
      epoch: "boot.1",
      method: "GET",
      path: "/api/v1/projects",
      headers: {},
      body: null,
      ...rest,
    },
    from.owner,
  );
const underWay = (requests: number) => vi.waitFor(() => expect(sent).toHaveLength(requests));

test.each([
  ["an earlier session", { epoch: "boot.2", status: "signed-in" }, "session_stale"],
  ["nobody signed in", { epoch: "boot.1", status: "select-org" }, "auth_required"],
] as const)("a request of %s is not sent", async (_, now, code) => {
  state = now;
  expect(await ask()).toEqual({ ok: false, code });
  expect(sent).toEqual([]);
});

test.each([
  ["the session", () => Object.assign(state, { epoch: "boot.2" }), "session_stale"],
  ["the page", () => page.leave(), "untrusted_sender"],
] as const)("an answer that outlives %s reaches nobody", async (_, change, code) => {
  const result = ask();
  await underWay(1);
  change();
  sent[0]?.answer(answer);
  expect(await result).toEqual({ ok: false, code });
});

test("a page has 32 requests under way, each with its own id", async () => {
  const running = Array.from({ length: 32 }, () => ask());
  expect(await ask(page)).toEqual({ ok: false, code: "operation_busy" });
  expect(await ask(other, `request-${count - 1}`)).toEqual({ ok: false, code: "invalid_argument" });
  void ask(other);
  await underWay(33);
  for (const request of sent) request.answer(answer);
  expect(await Promise.all(running)).toEqual(Array(32).fill({ ok: true, value: answer }));
});

test("only the page that made a request cancels it", async () => {
  const result = ask(page, "request-own");
  await underWay(1);
  proxy.cancel(other.owner, "request-own");
  expect(sent[0]?.signal.aborted).toBe(false);
  proxy.cancel(page.owner, "request-own");
  expect(await result).toEqual({ ok: false, code: "operation_cancelled" });
});

test("a refused ticket reaches the page and has the session verified", async () => {
  const result = ask();
  await underWay(1);
  sent[0]?.answer({ ...answer, status: 401 });
  expect(await result).toMatchObject({ ok: true, value: { status: 401 } });
  expect(refresh).toHaveBeenCalledOnce();
});

const askWithFiles = (...sizes: number[]) => {
  const parts = sizes.map((size) => ({ name: "file", filename: "a", type: "", size }));
  const body = { kind: "form", parts } as const;
  return ask(page, "request-file", { method: "POST", path: "/api/v1/orgs/feedback", body });
};

test("a request leaves with its files, which only its own page can send", async () => {
  const result = askWithFiles(3, 0);
  const send = (from: typeof page, file: number, ...bytes: number[]) =>
    proxy.acceptFile(from.owner, { id: "request-file", file, bytes: new Uint8Array(bytes) }).ok;
  expect(send(other, 0, 9)).toBe(false);
  expect(send(page, 0, 1, 2)).toBe(true);
  expect([send(page, 0, 3, 4), send(page, 1, 1), send(page, 2, 1)]).toEqual([false, false, false]);
  expect(sent).toEqual([]);
  expect(send(page, 0, 3)).toBe(true);
  await underWay(1);
  expect(sent[0]?.request.files).toEqual([[new Uint8Array([1, 2]), new Uint8Array([3])], []]);
  sent[0]?.answer(answer);
  expect(await result).toEqual({ ok: true, value: answer });
});

test("a request that is cancelled waits for no file", async () => {
  const result = askWithFiles(1);
  proxy.cancel(page.owner, "request-file");
  expect(await result).toEqual({ ok: false, code: "operation_cancelled" });
});
