import type { MinutesContent, MinutesItem } from "@rurove/api-client/resources/minutes";
import { expect, test } from "vitest";
import { changeLine } from "../../document/minutes-body";
import { joinMinutes } from "./join-minutes";
import { addItem, beginEdit, changeItem, contentOf, type MinutesEdit, remove } from "./minutes-edit";

const item = (document_key: string, title: string) =>
  ({ id: document_key, document_key, type: "task", title, detail: "" }) as MinutesItem;

const minutes: MinutesContent = {
  body_markdown:
    "## 概要\n- 一行目\n- 二行目\n\n## タスク\n- No.1｜送る\n\n## 討議内容\n### 納期\n- 月末まで",
  structured_content: null,
  items: [item("a", "送る"), item("b", "調べる")],
};

type Change = (edit: MinutesEdit) => MinutesEdit;
const write =
  (line: string, words: string): Change =>
  (edit) => {
    const key = edit.lines.find(({ text }) => text === line)?.key ?? -1;
    return { ...edit, lines: changeLine(edit.lines, key, words) };
  };
const change =
  (key: string, fields: Partial<MinutesItem>): Change =>
  (edit) =>
    changeItem(edit, key, fields);
const removed =
  (key: string): Change =>
  (edit) =>
    remove(edit, key);

/** The colleague's are read from the service, which writes the item sections anew. */
const stored = (edit: MinutesEdit): MinutesEdit => {
  const { body_markdown, ...content } = contentOf(edit, minutes);
  return beginEdit({
    ...content,
    body_markdown: body_markdown.replace("No.1｜送る", "No.1｜送る。\n- No.2｜調べる"),
  });
};
const join = (mine: Change, theirs: Change, choices = {}) => {
  const begun = beginEdit(minutes);
  const joined = joinMinutes([begun, mine(begun), stored(theirs(beginEdit(minutes)))], choices);
  return { ...joined, content: contentOf(joined.edit, minutes) };
};
const linesOf = ({ body_markdown }: MinutesContent) => body_markdown.match(/^- (?!No).*/gm);
const titlesOf = ({ items }: MinutesContent) =>
  items.map(({ title, due_text }) => [title, due_text ?? ""].join(""));

test.each<[string, mine: Change, theirs: Change, lines: string[], titles: string[]]>([
  [
    "neighbouring lines",
    write("一行目", "一行目、私"),
    write("二行目", "二行目、同僚"),
    ["- 一行目、私", "- 二行目、同僚", "- 月末まで"],
    ["送る", "調べる"],
  ],
  [
    "a new line below one that the other corrects",
    write("一行目", "一行目\n私の行"),
    write("一行目", "一行目、同僚"),
    ["- 一行目、同僚", "- 私の行", "- 二行目", "- 月末まで"],
    ["送る", "調べる"],
  ],
  [
    "a line that goes, and another",
    write("一行目", ""),
    write("月末まで", "金曜まで"),
    ["- 二行目", "- 金曜まで"],
    ["送る", "調べる"],
  ],
  [
    "two fields of an item",
    change("a", { title: "明日送る" }),
    change("a", { due_text: "金曜" }),
    ["- 一行目", "- 二行目", "- 月末まで"],
    ["明日送る金曜", "調べる"],
  ],
  [
    "items that come and go",
    (edit) => changeItem(addItem(edit, "task", "new"), "new", { title: "新しい" }),
    removed("a"),
    ["- 一行目", "- 二行目", "- 月末まで"],
    ["調べる", "新しい"],
  ],
])("changes in different places are both kept: %s", (_case, mine, theirs, lines, titles) => {
  for (const [one, other] of [
    [mine, theirs],
    [theirs, mine],
  ] as const) {
    const { differences, content } = join(one, other);
    expect(differences).toEqual([]);
    expect([linesOf(content), titlesOf(content)]).toEqual([lines, titles]);
  }
});

test("where both have changed the same, both texts can be had, in the order of the minutes", () => {
  const mine: Change = (edit) =>
    [write("月末まで", "金曜まで"), removed("b"), write("二行目", "私の二行目")].reduce(
      (now, next) => next(now),
      edit,
    );
  const theirs: Change = (edit) =>
    [write("月末まで", ""), change("b", { title: "よく調べる" }), write("二行目", "同僚の二行目")].reduce(
      (now, next) => next(now),
      edit,
    );
  const { differences, content } = join(mine, theirs);
  expect(differences.map(({ place, mine: own, theirs: other }) => [place, own, other])).toEqual([
    [{ kind: "text", section: "概要", heading: null }, "私の二行目", "同僚の二行目"],
    [{ kind: "item", title: "調べる", field: null }, null, "よく調べる"],
    [{ kind: "text", section: "討議内容", heading: "納期" }, "金曜まで", null],
  ]);
  expect([linesOf(content), titlesOf(content)]).toEqual([
    ["- 一行目", "- 私の二行目", "- 金曜まで"],
    ["送る"],
  ]);

  const all = Object.fromEntries(differences.map(({ id }) => [id, "theirs"]));
  const chosen = join(mine, theirs, all).content;
  expect([linesOf(chosen), titlesOf(chosen)]).toEqual([
    ["- 一行目", "- 同僚の二行目"],
    ["送る", "よく調べる"],
  ]);
});

test("in minutes with a form of their own, a removed section stays when a colleague has written into it", () => {
  const begun = beginEdit({
    ...minutes,
    structured_content: {
      title: "定例会",
      metadata: [],
      sections: ["s", "t"].map((key) => ({
        key,
        title: key,
        blocks: [
          { kind: "text", content: `- ${key} 一\n- ${key} 二` },
          { kind: "table", columns: [{ label: "", field: "title" }], rows: [key === "s" ? "a" : "b"] },
        ],
      })),
    },
  });
  const rewrite = (edit: MinutesEdit, from: string, to: string): MinutesEdit => ({
    ...edit,
    document: JSON.parse(JSON.stringify(edit.document).replace(from, to)),
  });
  const mine = rewrite(remove(remove(begun, "s"), "b"), "t 一", "t 私");
  const theirs = rewrite(rewrite(begun, "s 一", "s 同僚"), "t 二", "t 同僚");
  const { edit, differences } = joinMinutes([begun, mine, theirs]);
  const { structured_content, items } = contentOf(edit, minutes);
  expect([differences, items.map(({ title }) => title)]).toEqual([[], ["送る"]]);
  expect(structured_content?.sections.map(({ blocks }) => blocks)).toMatchObject([
    [{ content: "- s 同僚\n- s 二" }, { rows: ["a"] }],
    [{ content: "- t 私\n- t 同僚" }, { rows: [] }],
  ]);
});
