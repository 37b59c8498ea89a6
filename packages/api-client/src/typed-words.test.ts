import { marked, type Token } from "marked";
import { expect, test } from "vitest";
import { escapeWords, unescapeWords } from "./typed-words";

/** What is left of the marks in a program that knows them */
const wordsOf = (token: Token): string => {
  const inner: Token[] | undefined =
    "items" in token ? token.items : "tokens" in token ? token.tokens : undefined;
  return inner ? inner.map(wordsOf).join("") : "text" in token ? String(token.text) : "";
};

test.each([
  "1. 番号つき",
  "12) 番号",
  "- 横線つき",
  "+",
  "# 見出し",
  "#12 の不具合",
  "> 引用",
  "| 表 |",
  "---",
  "===",
  "* 星",
  "*星* と *星*",
  "5 * 3 * 2",
  "_下線_ と file_name_2",
  "`コード`",
  "~~線~~ と 10~12時、13~15時",
  "<b>太字</b> 3 < 5 <!-- 注 -->",
  "[資料](https://example.com)",
  "\\\\server\\共有\\_x \\* C:\\temp",
  "会議は[00:10:00]",
  "[要確認] 3,000円（税込）",
])("whatever is typed reads the same in every program: %s", (words) => {
  const written = escapeWords(words, true);
  expect(unescapeWords(written)).toBe(words);
  for (const markdown of [written, `- ${written}`, `前の行\n${written}`]) {
    const text = marked.lexer(markdown).map(wordsOf).join("");
    expect(text.replace("前の行\n", "")).toBe(words);
  }
});

test("ordinary words and the emphasis of minutes stay as they are", () => {
  const words = "**至急**：A-1 の見積（3,000円）を 10~12時までに。#12、50%、a_b";
  expect(escapeWords(words, true)).toBe(words);
});
