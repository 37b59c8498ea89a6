import { expect, test } from "vitest";
import type { AppLocale } from "../../lib/locales";
import { createHelpSearch } from "./create-help-search";
import type { HelpSearchArticle } from "./search-index";

const articleOf = (
  slug: HelpSearchArticle["slug"],
  title: string,
  ...texts: string[]
): HelpSearchArticle => ({
  slug,
  category: "record",
  title,
  keywords: [],
  sections: [{ text: "" }, ...texts.map((text, index) => ({ id: `part-${index + 1}`, title: "", text }))],
});
const searchIn = (locale: AppLocale, ...articles: HelpSearchArticle[]) =>
  createHelpSearch(
    {
      articles,
      synonyms: [
        ["microphone", "mic"],
        ["ログアウト", "サインアウト"],
      ],
      stopWords: ["how", "to", "not"],
    },
    locale,
  );

test.each([
  ["ja", "マイク", "まいくをつなぎます。"],
  ["ja", "音が 出ない！", "急に音が出ないときは"],
  ["ja", "ログアウト", "サインアウトします。"],
  ["vi", "ghi am dang", "Đang ghi âm đăng nhập"],
  ["vi", "DANG NHAP", "Đăng nhập"],
  ["en", "mic", "Connect the microphone."],
  ["en", "how to", "This is how to do it."],
  ["en", "can’t connect", "It says: can't connect."],
] as const)("in %s “%s” finds “%s”", (locale, query, text) => {
  const search = searchIn(locale, articleOf("glossary", "…", "…", text), articleOf("no-audio", "…", "…"));
  expect(search(query).map(({ path }) => path)).toEqual([`/${locale}/help/glossary#part-2`]);
});

test.each(["", "a", "音", "😀", " ! "])("“%s” is too little to search for", (query) => {
  expect(searchIn("ja", articleOf("glossary", "a音😀!", "a音😀!"))(query)).toEqual([]);
});

test("one common word of several is not enough, and an article is found only once", () => {
  const search = searchIn(
    "en",
    articleOf("glossary", "Words", "a working day"),
    articleOf("no-audio", "Sound", "the mic is working", "the mic has stopped working"),
  );
  expect(search("mic stopped working").map(({ path }) => path)).toEqual(["/en/help/no-audio#part-2"]);
});

test("the snippet begins shortly before what was found, and marks it", () => {
  const text = `${"x ".repeat(250)}recordings of 😀 ${"y ".repeat(100)}`;
  const [hit] = searchIn("en", articleOf("glossary", "…", text))("record recording");
  const { snippet = "", marks = [] } = hit ?? {};
  expect(snippet).toMatch(/^….{35}recordings of 😀 .*…$/u);
  expect(marks.map(([start, end]) => snippet.slice(start, end))).toEqual(["recording"]);
});
