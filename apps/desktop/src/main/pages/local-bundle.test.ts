import { mkdir, mkdtemp, rm, symlink, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { afterEach, beforeEach, expect, test } from "vitest";
import {
  digestOf,
  LOCAL_BUNDLE_ASSETS,
  LOCAL_BUNDLE_MANIFEST,
  localAsset,
  localBundleResponse,
  verifyBundle,
} from "./local-bundle";

const FONT = "fonts/a-latin.woff2";
const SCRIPT = "scripts/en-AB12CD34.js";
let directory: string;

const write = async (file: string, text: string): Promise<string> => {
  await mkdir(dirname(join(directory, file)), { recursive: true });
  await writeFile(join(directory, file), text);
  return digestOf(Buffer.from(text));
};
const manifest = async (change = {}): Promise<void> => {
  const hashes = Object.fromEntries(
    await Promise.all(LOCAL_BUNDLE_ASSETS.map(async (file) => [file, await write(file, `this is ${file}`)])),
  );
  const statics = { [FONT]: await write(FONT, "glyphs"), [SCRIPT]: await write(SCRIPT, "this is English") };
  const content = { version: 1, hashes, static: statics, ...change };
  await write(LOCAL_BUNDLE_MANIFEST, JSON.stringify(content));
};
const get = (url: string, method = "GET"): Response =>
  localBundleResponse(new Request(url, { method }), directory, verifyBundle(directory), "the policy");

beforeEach(async () => {
  directory = await mkdtemp(join(tmpdir(), "bundle-"));
  await manifest();
});
afterEach(() => rm(directory, { recursive: true }));

test.each([
  ["rurove://app/index.html#/ja/meetings?x=%20", "index.html"],
  ["rurove://app/mini.html#ja", "mini.html"],
  ["rurove://app/mini.html#fr", undefined],
  ["rurove://app/app.js", "app.js"],
  ["rurove://app/app.js?x=1", undefined],
  ["rurove://app/app.js#x", undefined],
  ["rurove://app/images/audio-guide/online.png", "images/audio-guide/online.png"],
  ["rurove://app/favicon.ico", undefined],
  ["rurove://app/bundle-integrity.json", undefined],
  ["rurove://app/fonts/../../x.woff2", undefined],
  ["rurove://app/fonts/%2e%2e/x.woff2", undefined],
  ["RUROVE://app/app.js", undefined],
  ["rurove://app:80/app.js", undefined],
  ["rurove://other/app.js", undefined],
  ["https://app/app.js", undefined],
])("%s is the file %s", (url, file) => expect(localAsset(url)?.file).toBe(file));

test("a file goes out under the page policy and is never kept", async () => {
  const response = get("rurove://app/index.html");
  expect(await response.text()).toBe("this is index.html");
  expect(Object.fromEntries(response.headers)).toEqual({
    "content-type": "text/html",
    "content-security-policy": "the policy",
    "x-content-type-options": "nosniff",
    "cache-control": "no-store",
  });
  expect(get(`rurove://app/${FONT}`).headers.get("content-type")).toBe("font/woff2");
  expect(get(`rurove://app/${SCRIPT}`).headers.get("content-type")).toBe("text/javascript");
  expect(await get("rurove://app/index.html", "HEAD").text()).toBe("");
  expect(get("rurove://app/index.html", "POST").status).toBe(404);
});

test("one changed byte in an asset spoils the whole bundle", async () => {
  await write("mini.js", "this is mini.jS");
  expect(() => verifyBundle(directory)).toThrow("Bundled asset integrity failed");
});

test("a pinned file is checked when it is asked for", async () => {
  await write(FONT, "glypHs");
  expect(get(`rurove://app/${FONT}`).status).toBe(404);
  expect(get("rurove://app/index.html").status).toBe(200);
  await write("fonts/unlisted.woff2", "glyphs");
  expect(get("rurove://app/fonts/unlisted.woff2").status).toBe(404);
});

test("no page begins without a script for later, and one that has begun gets all others", async () => {
  await rm(join(directory, SCRIPT));
  expect(get("rurove://app/index.html").status).toBe(404);
  expect(get(`rurove://app/${SCRIPT}`).status).toBe(404);
  expect(get(`rurove://app/${FONT}`).status).toBe(200);
});

test("a file may not lie outside the bundle", async () => {
  const outside = join(directory, "..", `${digestOf(Buffer.from(directory))}.js`);
  await writeFile(outside, "this is app.js");
  await rm(join(directory, "app.js"));
  await symlink(outside, join(directory, "app.js"));
  expect(() => verifyBundle(directory)).toThrow("escaped");
  await rm(outside);
});

test.each([
  [{ version: 2 }],
  [{ hashes: [] }],
  [{ hashes: { ...Object.fromEntries(LOCAL_BUNDLE_ASSETS.map((file) => [file, ""])), more: "" } }],
  [{ static: { "../x.png": digestOf(Buffer.from("")) } }],
  [{ static: { [FONT]: "" } }],
])("the manifest %j is refused", async (change) => {
  await manifest(change);
  expect(() => verifyBundle(directory)).toThrow("Invalid bundled manifest");
});
