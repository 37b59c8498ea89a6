import { expect, test } from "vitest";
import { typedIn } from "./typed-in";

const ITEM = "0f000000-0000-4000-8000-000000020001";
const line = (text: string) => ({ key: 1, kind: "bullet", before: "- ", text, after: "" });
const minutes = (title: string, ...lines: string[]) => ({
  lines: [...lines.map(line), { ...line(`- No.1｜${title}`), kind: "kept" }],
  items: [{ id: ITEM, document_key: "item-1", type: "task", title, owner_text: "鈴木" }],
  removed: ["section-2"],
});

test.each<[string, unknown, string[]]>([
  ["a text by itself", "背景", ["背景"]],
  ["nothing but blanks", { text: " \n", from: "" }, []],
  ["what was changed", { text: "新しい", from: "前の", unanswered: ["送信した"] }, ["新しい"]],
  [
    "minutes, without what stood there and what nobody types",
    { text: minutes("直した", "議題", "足した"), from: minutes("項目", "議題"), unanswered: [] },
    ["足した", "直した"],
  ],
  [
    "words that stand in another place, too",
    { text: minutes("項目", "議題", "鈴木"), from: minutes("項目", "議題") },
    ["鈴木"],
  ],
  [
    "several texts, each with its own beginning",
    {
      typed: { [ITEM]: { text: "一", from: "二" }, b: { text: "二", from: "三" } },
      unsaved: [{ id: "c", text: "四" }],
    },
    ["一", "二", "四"],
  ],
  [
    "a term that waits",
    [
      {
        key: "k",
        term: { term: "OKR", reading: null, translation_language: "en" },
        refusedCode: "duplicate",
      },
    ],
    ["OKR"],
  ],
])("takes out of a record what was typed: %s", (_, record, words) => {
  expect(typedIn(record)).toEqual(words);
});

test("a record that doesn't say what stood there is held against what stands there now", () => {
  const now = minutes("項目", "議題");
  expect(typedIn({ text: minutes("直した", "議題") }, now)).toEqual(["直した"]);
  expect(typedIn({ text: "今の", from: "前の" }, "今の")).toEqual(["今の"]);
});
