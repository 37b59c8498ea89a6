import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Session } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { LOCAL_MAIN_DOCUMENT } from "../../wire/local-documents";
import { digestOf, LOCAL_BUNDLE_ASSETS, LOCAL_BUNDLE_MANIFEST } from "./local-bundle";
import { installLocalProtocol } from "./local-protocol";

type Handler = (request: Request) => Promise<Response>;

let directory: string;
const failed = vi.fn();

const install = () => {
  const handlers = new Map<string, Handler>();
  const protocol = {
    isProtocolHandled: (scheme: string) => handlers.has(scheme),
    handle: (scheme: string, handler: Handler) => handlers.set(scheme, handler),
    unhandle: (scheme: string) => handlers.delete(scheme),
  };
  const session = { protocol } as unknown as Session;
  const pages = installLocalProtocol(session, { directory, policy: "", failed });
  const request = async (url: string, method = "GET") =>
    (await handlers.get("rurove")?.(new Request(url, { method })))?.status;
  return { session, pages, request };
};

beforeEach(async () => {
  directory = await mkdtemp(join(tmpdir(), "pages-"));
  await Promise.all(LOCAL_BUNDLE_ASSETS.map((file) => writeFile(join(directory, file), file)));
  const hashes = Object.fromEntries(LOCAL_BUNDLE_ASSETS.map((file) => [file, digestOf(Buffer.from(file))]));
  await writeFile(join(directory, LOCAL_BUNDLE_MANIFEST), JSON.stringify({ version: 1, hashes }));
  failed.mockClear();
});
afterEach(() => rm(directory, { recursive: true }));

test("each served document can be claimed once", async () => {
  const { pages, request } = install();
  expect(pages.claimDocument(LOCAL_MAIN_DOCUMENT)).toBe(false);
  expect(await request(LOCAL_MAIN_DOCUMENT, "HEAD")).toBe(200);
  expect(pages.claimDocument(LOCAL_MAIN_DOCUMENT)).toBe(false);
  expect(await request(LOCAL_MAIN_DOCUMENT)).toBe(200);
  expect(pages.claimDocument(`${LOCAL_MAIN_DOCUMENT}#/ja/meetings`)).toBe(true);
  expect(pages.claimDocument(LOCAL_MAIN_DOCUMENT)).toBe(false);
});

test("a broken bundle is reported and takes back what was served", async () => {
  const { pages, request } = install();
  await request(LOCAL_MAIN_DOCUMENT);
  await writeFile(join(directory, "mini.js"), "something else");
  expect(await request("rurove://app/styles.css")).toBe(404);
  expect(failed).toHaveBeenCalledExactlyOnceWith("rurove://app/styles.css");
  expect(pages.claimDocument(LOCAL_MAIN_DOCUMENT)).toBe(false);
});

test.each(["scripts/en-GONE.js", "fonts/gone.woff2", "images/gone.png"])(
  "a page that has begun goes on without %s",
  async (file) => {
    const { pages, request } = install();
    await request(LOCAL_MAIN_DOCUMENT);
    expect(await request(`rurove://app/${file}`)).toBe(404);
    expect(failed).not.toHaveBeenCalled();
    expect(pages.claimDocument(LOCAL_MAIN_DOCUMENT)).toBe(true);
  },
);

test("an address that is no file of ours is simply not there", async () => {
  const { request } = install();
  expect(await request("rurove://app/favicon.ico")).toBe(404);
  expect(await request("rurove://app/app.js?x=1")).toBe(404);
  expect(failed).not.toHaveBeenCalled();
});

test("a session has one owner of the scheme at a time", () => {
  const { session, pages } = install();
  const again = () => installLocalProtocol(session, { directory, policy: "" });
  expect(again).toThrow("Local protocol already owned");
  pages.dispose();
  expect(again).not.toThrow();
});
