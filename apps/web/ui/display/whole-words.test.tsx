import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { WholeWords } from "./whole-words";

test.each([
  ["マイページ刷新プロジェクト第8回定例会", "マイページ|刷新|プロジェクト|第8回定例会"],
  ["再テストのデータ化", "再テストのデータ化"],
])("a line of %s ends between its words", (name, words) => {
  expect(renderToStaticMarkup(<WholeWords>{name}</WholeWords>).replaceAll("<wbr/>", "|")).toBe(words);
});
