import { createRequestHooks } from "@rurove/desktop-runtime/session/web-request";
import type { OnHeadersReceivedListenerDetails, Session } from "electron";
import { expect, test } from "vitest";
import {
  bindNativePdfFrameProof,
  cookieResponseHistory,
  holdCookieResponses,
  installFrameIsolation,
} from "./frame-isolation";

const API = "https://service.example";
const KEY = [API, "meeting_session"] as const;

const createPartition = () => {
  const hooks = createRequestHooks();
  const partition = { webRequest: hooks.shell } as unknown as Session;
  const details = (id: number, rest: Partial<OnHeadersReceivedListenerDetails> = {}) => ({
    id,
    url: `${API}/api/v1/projects`,
    method: "GET",
    resourceType: "other" as const,
    referrer: "",
    timestamp: 0,
    statusCode: 200,
    statusLine: "HTTP/1.1 200 OK",
    ...rest,
  });
  const arrived: number[] = [];
  return {
    partition,
    arrived,
    headersOf: (rest: Partial<OnHeadersReceivedListenerDetails>) => hooks.amend(details(0, rest)),
    respondWithTicket(id: number) {
      const responseHeaders = { "set-cookie": ["meeting_session=a; Path=/"] };
      void hooks.amend(details(id, { responseHeaders })).then(() => arrived.push(id));
    },
    complete: (id: number) => hooks.completed({ ...details(id), fromCache: false, error: "" }),
    fail: (id: number) => hooks.failed({ ...details(id), fromCache: false, error: "net::ERR_ABORTED" }),
  };
};

const settle = () => new Promise((resolve) => setImmediate(resolve));

test("while the ticket is being changed, responses that write it wait, and then pass one by one", async () => {
  const { partition, arrived, respondWithTicket, complete, fail } = createPartition();
  const history = cookieResponseHistory(partition, ...KEY);
  respondWithTicket(1);
  await settle();
  expect(arrived).toEqual([1]);

  const fence = holdCookieResponses(partition, ...KEY);
  expect(() => holdCookieResponses(partition, ...KEY)).toThrow("already owned");
  let ready = false;
  void fence.ready.then(() => {
    ready = true;
  });
  await settle();
  expect(ready).toBe(false);
  complete(1);
  await fence.ready;
  expect(fence.changed()).toBe(false);

  for (const id of [2, 3, 4]) respondWithTicket(id);
  fail(3);
  await settle();
  expect(arrived).toEqual([1]);
  expect(fence.changed()).toBe(true);
  expect(history()).toBe(4);

  const released = fence.release();
  await settle();
  expect(arrived).toEqual([1, 2]);
  complete(2);
  await settle();
  expect(arrived).toEqual([1, 2, 4]);
  complete(4);
  await released;
  await holdCookieResponses(partition, ...KEY).release();
});

test("frames inside the page run in a sandbox, except a proven PDF viewer's", async () => {
  const { partition, headersOf } = createPartition();
  installFrameIsolation(partition);
  const responseHeaders = { "content-security-policy": ["default-src 'self'"] };
  const sandboxed = { "content-security-policy": ["default-src 'self'", "sandbox allow-scripts"] };
  expect(await headersOf({ resourceType: "mainFrame", responseHeaders })).toEqual(responseHeaders);
  expect(await headersOf({ resourceType: "subFrame", responseHeaders })).toEqual(sandboxed);
  expect(await headersOf({ resourceType: "subFrame" })).toEqual({
    "Content-Security-Policy": ["sandbox allow-scripts"],
  });

  const unbind = bindNativePdfFrameProof(partition, async ({ url }) => {
    if (url.endsWith("broken")) throw new Error();
    return true;
  });
  expect(await headersOf({ resourceType: "subFrame", responseHeaders })).toEqual(responseHeaders);
  expect(await headersOf({ resourceType: "subFrame", responseHeaders, url: `${API}/broken` })).toEqual(
    sandboxed,
  );
  unbind();
  expect(await headersOf({ resourceType: "subFrame", responseHeaders })).toEqual(sandboxed);
});
