import { render } from "@testing-library/react";
import { expect, test } from "vitest";
import { WholeWords } from "./whole-words";

test.each([
  ["マイページ刷新プロジェクト第8回定例会", "マイページ|刷新|プロジェクト|第8回定例会"],
  ["再テストのデータ化", "再テストのデータ化"],
])("a line of %s ends between its words", (name, words) => {
  const { container } = render(<WholeWords>{name}</WholeWords>);
  for (const place of container.querySelectorAll("wbr")) place.replaceWith("|");
  expect(container.textContent).toBe(words);
});
