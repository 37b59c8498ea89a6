import { byItemField } from "@rurove/api-client/item-fields";
import { minutesProfiles } from "@rurove/api-client/minutes-profiles";
import type { MinutesContent, MinutesItem } from "@rurove/api-client/resources/minutes";
import { expect, test } from "vitest";
import { changeLine } from "../../document/minutes-body";
import {
  addItem,
  beginEdit,
  changeItem,
  changeItemType,
  contentOf,
  firstUntitled,
  isChanged,
  isSameContent,
} from "./minutes-edit";

const item = (fields: Partial<MinutesItem>): MinutesItem => ({
  id: "stored",
  type: "task",
  title: "見積を送る",
  detail: "A 社へ",
  ...byItemField(() => null),
  evidence_segment_ids: [],
  evidence_quotes: {},
  document_key: "a",
  source_section: null,
  no_source: false,
  saved: false,
  ...fields,
});

const stored: MinutesContent = {
  body_markdown:
    "## 会議情報\n- 日時：10:00\n## 討議内容\n- 月末まで。[00:18:02] <!-- source: 0f -->\n- 次へ。",
  structured_content: null,
  items: [item({ due_text: "金曜" }), item({ document_key: "b", type: "risk" })],
};
const edit = beginEdit(stored);
const { ja } = minutesProfiles;

test("a task that becomes a decision keeps its due date in the detail, and gets it back as a task", () => {
  const decision = changeItemType(edit, "a", "decision", ja);
  expect(decision.items[0]).toMatchObject({ type: "decision", detail: "A 社へ\n期限：金曜", due_text: null });
  const question = changeItemType(decision, "a", "open_question", ja);
  expect(changeItemType(question, "a", "task", ja)).toEqual(edit);
});

test("Enter makes a line, an emptied one goes, and what was said stays with the words it belongs to", () => {
  const [fact, said, next] = edit.lines.filter(({ kind }) => kind === "bullet");
  const typed = changeLine(edit.lines, said?.key ?? -1, "月末まで。\n遅れない。");
  const lines = changeLine(changeLine(typed, next?.key ?? -1, " "), fact?.key ?? -1, "");
  expect(contentOf({ ...edit, lines }, stored).body_markdown).toBe(
    "## 会議情報\n- 日時：\n## 討議内容\n- 月末まで。[00:18:02] <!-- source: 0f -->\n- 遅れない。",
  );
});

test("a new item stands at the end of its group", () => {
  const keys = (type: MinutesItem["type"]) => addItem(edit, type, "new").items.map((one) => one.document_key);
  expect([keys("task"), keys("other")]).toEqual([
    ["a", "new", "b"],
    ["a", "b", "new"],
  ]);
});

test("only what a member changed counts as a change", () => {
  expect(isChanged(edit, beginEdit(stored))).toBe(false);
  expect(isChanged(changeItem(edit, "a", { owner_text: "" }), edit)).toBe(false);
  expect(isChanged(changeItem(edit, "a", { owner_text: "佐藤" }), edit)).toBe(true);

  const answer = {
    ...stored,
    body_markdown: `${stored.body_markdown}\n\n## タスク\n- No.1｜見積を送る\n`,
    items: stored.items.map((one) => ({ ...one, id: "new" })),
  };
  expect(isSameContent(answer, stored)).toBe(true);
});

test("an emptied title is missed where it can be typed, and never made up from the cells beside it", () => {
  const rowOf = (...fields: string[]) => {
    const columns = fields.map((field) => ({ label: field, field }));
    const blocks = [{ kind: "table" as const, columns, rows: ["a"] }];
    const document = { title: "", metadata: [], sections: [{ key: "s", title: "", blocks }] };
    const items = [{ ...(edit.items[0] as MinutesItem), title: "", detail: "", owner_text: "浅井製作所" }];
    return { ...edit, document, items };
  };
  expect(firstUntitled(rowOf("owner_text", "title"))?.document_key).toBe("a");
  const untitled = rowOf("owner_text");
  expect([firstUntitled(untitled), contentOf(untitled, stored).items[0]?.title]).toEqual([
    undefined,
    "浅井製作所",
  ]);
});
