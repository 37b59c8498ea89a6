import { mkdtemp, readFile, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { basename, join } from "node:path";
import { makeHelpData } from "@rurove/web/help-articles/build/make-help-data.ts";
import { commonMessagesJa } from "@rurove/web/messages/ja/common/index.ts";
import { messages as smallWindow } from "@rurove/web/messages/small-window/ja.ts";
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

test("the main window begins without the recorder and the help, and with no catalog in its scripts", async () => {
  const document = await readFile(join(pages("first"), "index.html"), "utf8");
  const names: string[] = document.match(/(?<=\/)(?:scripts\/)?[\w-]+\.js/g) ?? [];
  expect(names).toContain("app.js");
  const scripts = await Promise.all(names.map((name) => readFile(join(pages("first"), name), "utf8")));
  const script = scripts.join("\n");
  // All that they import is named in the document, or the page would wait for one after the other.
  const imported = script.match(/(?<=(?:from|import)"\.\/)[^"]+/g) ?? [];
  const files = names.map((name) => basename(name));
  expect(imported.filter((name) => !files.includes(basename(name)))).toEqual([]);
  // Not the whole script in the failure.
  expect(script.includes("pcm-worklet")).toBe(false);
  const articles = makeHelpData("titles") as Record<"ja", { title: string }[]>;
  expect(articles.ja.filter(({ title }) => script.includes(title))).toEqual([]);
  // Through an object for each file, it would cost tens of thousands of functions.
  expect(script.includes(".useState)(")).toBe(false);
  const texts = JSON.stringify(commonMessagesJa).match(/(?<=":")[^"\\]{12,}/g) ?? [];
  // A few words are also those of the sign-in screens, which have theirs with them.
  expect(texts.filter((text) => script.includes(text)).length).toBeLessThan(texts.length / 20);
});

test("the small window has every group of texts that its script asks for", async () => {
  const script = await readFile(join(pages("first"), "mini.js"), "utf8");
  const groups = script.match(
    /(?<=\(")(?:common|settings|connectors|help|console|orgAdmin)(?:\.\w+)*(?="\))/g,
  );
  const hasGroup = (path: string) =>
    path.split(".").reduce<unknown>((group, key) => (group as Record<string, unknown>)?.[key], smallWindow);
  expect(groups).toContain("common.live");
  expect(groups?.filter((path) => !hasGroup(path))).toEqual([]);
});

test("the same sources give the same bundle", async () => {
  await buildPages(join(output, "second"));
  const manifests = await Promise.all(
    ["first", "second"].map((build) => readFile(join(pages(build), LOCAL_BUNDLE_MANIFEST), "utf8")),
  );
  expect(manifests[0]).toBe(manifests[1]);
});
