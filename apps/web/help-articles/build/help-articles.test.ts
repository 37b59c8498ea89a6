import { mkdtemp, readdir, readFile, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { appLocales } from "../../lib/locales";
import { onlineMeetingHelpPath } from "../../lib/paths";
import { helpPathForMessage } from "../help-path-for-message";
import { loadHelpSearch } from "../search/load-help-search";
import { normalizeSearchText } from "../search/normalize-search-text";
import { buildArticle } from "./build-article";
import { makeHelpData } from "./make-help-data";
import { writeHelpPages } from "./pages/write-help-pages";
import { quoteMessage } from "./quote-message";
import { readWords } from "./read-words";
import type { Structure } from "./structure";

const explained = Object.keys(makeHelpData("explained") as Record<string, string>);

const pages = new Map<string, string>();
let folder: string;
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), "help-"));
  await writeHelpPages(folder);
  for (const file of await readdir(folder, { recursive: true }))
    if (file.endsWith(".html"))
      pages.set(`/${file.slice(0, -5)}`, await readFile(join(folder, file), "utf8"));
});
afterAll(() => rm(folder, { recursive: true }));

const idsOf = (page: string) => [...page.matchAll(/ id="([^"]+)"/g)].map(([, id]) => id);

test("every place that a link of the help or of the application names is there, once", () => {
  const fromHelp = [...pages].flatMap(([path, page]) =>
    [...page.matchAll(/<a href="([^"]+)"/g)].map(([, href = ""]) =>
      href.startsWith("#") ? path + href : href,
    ),
  );
  const fromApplication = appLocales.flatMap((locale) => [
    `/${locale}/help#news`,
    onlineMeetingHelpPath(locale),
    ...explained.map((message) => helpPathForMessage(locale, message) ?? message),
  ]);
  const dead = [...new Set([...fromHelp, ...fromApplication])].filter((href) => {
    const [path = "", id] = href.split("#");
    const ids = idsOf(pages.get(path) ?? "");
    return !pages.has(path) || (id && ids.filter((one) => one === id).length !== 1);
  });
  expect(dead).toEqual([]);
});

test("whoever is sent to another article or part gets there by a click", () => {
  const page = pages.get("/en/help/edit-transcript");
  expect(page).toContain(
    'see “<a href="#after-minutes" class="in-text">Correct it when there are minutes already</a>”',
  );
  expect(pages.get("/en/help/pip-window")).toContain(
    '<a href="/en/help/pause-and-stop" class="in-text">Pause or stop',
  );
  // Neither a page nor the search shows how a link is written.
  const shown = [
    ...pages.values(),
    ...appLocales.map((locale) => JSON.stringify(makeHelpData(`search-${locale}`))),
  ];
  expect(shown.filter((content) => content.includes("]("))).toEqual([]);
});

test("every figure shows its picture", async () => {
  const files = await readdir(join(folder, "help-pictures"));
  const empty = [...pages].flatMap(([path, page]) =>
    [...page.matchAll(/<figure>(.*?)<\/figure>/gs)]
      .map(([, content = ""]) => /<img src="\/help-pictures\/([^"]+)"/.exec(content)?.[1] ?? content)
      .filter((picture) => !files.includes(picture))
      .map((picture) => `${path}: ${picture}`),
  );
  expect(empty).toEqual([]);
});

test("no two places of a page have the same name", () => {
  const doubled = [...pages].flatMap(([path, page]) =>
    idsOf(page)
      .filter((id, index, ids) => ids.indexOf(id) !== index)
      .map((id) => `${path}#${id}`),
  );
  expect(doubled).toEqual([]);
});

test.each(appLocales)("half of a message, typed in %s, leads to its own remedy", async (locale) => {
  const search = await loadHelpSearch(locale);
  const plain = (text: string) => normalizeSearchText(text, locale);
  // Times, names and numbers as the screen puts them in.
  const values = new Proxy(
    {},
    { get: (_, name) => (name === "kind" ? "common.live.sourceLabel_pc" : "12:34") },
  );
  const texts = explained.map((message) => ({ message, text: quoteMessage(message, locale, values) ?? "" }));
  const lost = texts.filter(({ text }) => {
    const [words = ""] =
      new RegExp(`^.{${Math.ceil(text.length / 2)}}\\p{Script=Latin}*`, "su").exec(text) ?? [];
    // Nobody can tell yet which of those that begin alike it will be.
    const places = texts
      .filter((other) => plain(other.text).startsWith(plain(words)))
      .map(({ message }) => helpPathForMessage(locale, message));
    return !search(words, 3).some(({ path }) => places.includes(path));
  });
  expect(lost).toEqual([]);
});

test.each([
  ["en", "my recording is gone", "recording-stopped#what-is-kept"],
  ["en", "wifi dropped", "no-audio#connection-recovery"],
  ["en", "stop bot", "meeting-assistant#leave-meeting"],
  ["ja", "パソコンが落ちた", "recording-stopped#screen-closed"],
  ["ja", "会議を消したい", "find-meetings#delete-meeting"],
  ["vi", "đầy ổ đĩa", "recording-stopped#disk-full"],
] as const)("in %s, who types “%s” in trouble gets out of it", async (locale, query, place) => {
  const search = await loadHelpSearch(locale);
  expect(search(query)[0]?.path).toBe(`/${locale}/help/${place}`);
});

test("words that disagree with the structure or the screens are named", () => {
  const structure: Structure = {
    minutes: 1,
    related: [],
    blocks: [
      { type: "need", lines: 2, quotes: ["common.live.stop"] },
      {
        type: "walkthrough",
        id: "steps",
        steps: [{ id: "go", fields: ["title", "body"], quotes: [] }],
      },
    ],
  };
  const words = `title: T
summary: S
keywords: K

## need
- Click {common.live.pause}.

## go
title: Go to {article nowhere}
why: So.

## stray
title: X`;
  const faults: string[] = [];
  buildArticle("glossary", "settings", structure, {
    locale: "en",
    parts: readWords(words).parts,
    titleOf: () => undefined,
    pictureOf: () => undefined,
    report: (fault) => faults.push(fault),
  });
  expect(faults).toEqual([
    "need: has 1 lines instead of 2",
    "need: doesn't quote common.live.stop",
    "need: the structure doesn't quote common.live.pause",
    "go: nothing is called {article nowhere}",
    "go: “body” is missing",
    "go: the structure has no “why”",
    "stray: the structure has no such part",
  ]);
});
