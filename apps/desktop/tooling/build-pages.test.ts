import { mkdtemp, readFile, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { LOCAL_BUNDLE_ASSETS, LOCAL_BUNDLE_MANIFEST, verifyBundle } from "../src/main/pages/local-bundle";
import { buildPages } from "./build-pages";

let output: string;
const pages = (build: string) => join(output, build, "pages");

beforeAll(async () => {
  output = await mkdtemp(join(tmpdir(), "build-"));
  await buildPages(join(output, "first"));
});
afterAll(() => rm(output, { recursive: true }));

test("every font and image that a page names is pinned", async () => {
  const pinned = verifyBundle(pages("first"));
  const assets = await Promise.all(
    LOCAL_BUNDLE_ASSETS.map((file) => readFile(join(pages("first"), file), "utf8")),
  );
  const named = new Set(assets.join("\n").match(/(?<=["'`(]\/)(?:fonts|images)\/[^"'`)]+\.\w+/g));
  expect(named.size).toBeGreaterThan(100);
  // A page that asks for an unpinned file is replaced by the status page.
  expect([...named].filter((file) => !pinned.has(file))).toEqual([]);
});

test("the same sources give the same bundle", async () => {
  await buildPages(join(output, "second"));
  const manifests = await Promise.all(
    ["first", "second"].map((build) => readFile(join(pages(build), LOCAL_BUNDLE_MANIFEST), "utf8")),
  );
  expect(manifests[0]).toBe(manifests[1]);
});
