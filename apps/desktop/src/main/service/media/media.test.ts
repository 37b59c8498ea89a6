import type { LocalApiResponse } from "@rurove/desktop-contract/local-api";
import type { WebFrameMain } from "electron";
import { beforeEach, expect, test, vi } from "vitest";
import type { PageDocument } from "../../bridge/page-document";
import type { ValidatedLocalRequest } from "../requests/validate-request";
import { createLocalMedia } from "./media";

const STORED = "https://recordings.s3.ap-northeast-1.amazonaws.com/key?signature=x";
const NOW = Date.parse("2027-01-01T00:00:00Z");

const documentOwner = () => {
  const page = { isGone: false };
  const owner: PageDocument = { key: {} as WebFrameMain, current: () => !page.isGone, send() {} };
  return { owner, page };
};

let session: { epoch: string; status: "signed-in" | "signed-out" };
let fetch: ReturnType<typeof vi.fn<(url: string, init: RequestInit) => Promise<Response>>>;
let media: ReturnType<typeof createLocalMedia>;
let page: ReturnType<typeof documentOwner>;

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  session = { epoch: "boot.1", status: "signed-in" };
  fetch = vi.fn(async () => new Response("sound"));
  media = createLocalMedia({ current: () => session, fetch });
  page = documentOwner();
});

const request = {
  method: "POST",
  path: "/api/v1/audio-recordings/0d/playback-grant",
  epoch: "boot.1",
} as ValidatedLocalRequest;
const answer = (grant: unknown, status = 200): LocalApiResponse => ({
  status,
  headers: [],
  body: new TextEncoder().encode(JSON.stringify(grant)),
});
const grantOf = ({ body }: LocalApiResponse) => JSON.parse(new TextDecoder().decode(body ?? undefined));
const issue = (grant: object = { ttl: 600 }): string => {
  const part = media.begin(request, page.owner);
  return grantOf(part?.complete(answer({ url: STORED, ...grant })) as LocalApiResponse).url;
};
const load = (url: string, init?: RequestInit) => media.handle(new Request(url, init));

test("the page gets everything of a grant but the address", () => {
  const expires_at = "2027-01-01T00:10:00Z";
  const part = media.begin(request, page.owner);
  const response = part?.complete(answer({ url: STORED, expires_at, other: 1 })) as LocalApiResponse;
  expect(grantOf(response)).toEqual({
    url: expect.stringMatching(/^rurove-media:\/\/[0-9a-f]{64}$/),
    expires_at,
    other: 1,
  });
});

test.each([
  ["ten minutes", { expires_at: "2027-01-01T00:10:00Z" }, 60],
  ["five seconds", { ttl: 5, expires_at: "2027-01-01T00:10:00Z" }, 5],
  ["ten seconds", { ttl: 600, expires_at: "2027-01-01T00:00:10Z" }, 10],
])("a grant for %s is good for as long, and for a minute at most", async (_, grant, seconds) => {
  const url = issue(grant);
  vi.advanceTimersByTime(seconds * 1000 - 1);
  expect((await load(url)).status).toBe(200);
  vi.advanceTimersByTime(1);
  expect((await load(url)).status).toBe(404);
});

test.each([
  {},
  { ttl: 0 },
  { ttl: "5" },
  { expires_at: null, ttl: 5 },
  { expires_at: "soon" },
  { expires_at: "2026-12-31T23:59:59Z" },
  { ttl: 5, url: "https://example.com/key" },
])("refuses a grant with %o", (grant) => expect(() => issue(grant)).toThrow("unsafe_target"));

test("a change of the sign-in while the grant is on its way makes it worthless", () => {
  const part = media.begin(request, page.owner);
  media.revoke();
  expect(() => part?.complete(answer({ url: STORED, ttl: 5 }))).toThrow("session_stale");
});

test("only the document that asked may load it, and only as long as it is there", () => {
  const url = issue();
  expect(media.allows(url, page.owner)).toBe(true);
  expect(media.allows(`${url}/`, page.owner)).toBe(true);
  expect(media.allows(url, documentOwner().owner)).toBe(false);
  expect(media.allows(url, null)).toBe(false);
  expect(media.allows(url.toUpperCase(), page.owner)).toBe(false);
  page.page.isGone = true;
  expect(media.allows(url, page.owner)).toBe(false);
});

test("passes ranges on and back, and nothing else", async () => {
  fetch.mockResolvedValueOnce(
    new Response("nd", {
      status: 206,
      headers: {
        "content-range": "bytes 3-4/5",
        "content-type": "audio/wav",
        etag: "x",
        "set-cookie": "a=b",
      },
    }),
  );
  const response = await load(issue(), { headers: { range: "bytes=3-", cookie: "a=b", "x-other": "1" } });
  expect(fetch.mock.calls[0]).toMatchObject([STORED, { headers: { range: "bytes=3-" }, redirect: "error" }]);
  expect(response.status).toBe(206);
  expect(Object.fromEntries(response.headers)).toEqual({
    "cache-control": "no-store",
    "content-range": "bytes 3-4/5",
    "content-type": "audio/wav",
  });
  expect(await response.text()).toBe("nd");
});

test.each([
  ["an unknown token", () => load(`rurove-media://${"0".repeat(64)}`), 404],
  ["another method", () => load(issue(), { method: "POST" }), 404],
  ["a redirect of the storage", () => load(issue()), 502],
  ["a storage out of reach", () => load(issue()), 502],
])("answers %s without an error", async (name, ask, status) => {
  if (name.startsWith("a redirect")) fetch.mockResolvedValueOnce(new Response(null, { status: 304 }));
  else fetch.mockRejectedValueOnce(new TypeError("fetch failed"));
  expect((await ask()).status).toBe(status);
});

test("signing out cuts what is being played", async () => {
  const url = issue();
  fetch.mockImplementationOnce(
    (_url, { signal }) =>
      new Promise((_, reject) => signal?.addEventListener("abort", () => reject(signal.reason))),
  );
  const playing = load(url);
  media.revoke();
  expect((await playing).status).toBe(404);
});

test("a page that hoards tokens has to wait until they die", () => {
  for (let count = 0; count < 128; count += 1) issue();
  expect(() => issue()).toThrow("operation_busy");
  vi.advanceTimersByTime(60_000);
  expect(issue()).toContain("rurove-media:");
});
