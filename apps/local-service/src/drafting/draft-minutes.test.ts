import { expect, test } from "vitest";
import { plainText } from "../documents/plain-text";
import { type DraftRequest, draftMinutes } from "./draft-minutes";
import { plainMinutes } from "./plain-minutes";
import type { StructuredBlock } from "./structured-minutes";
import { vocabularyOf } from "./vocabulary";

const SAID = [
  ["佐藤", "公開日は来月1日で決定します。"],
  ["鈴木", "販売店への案内は、金曜までに送ります。"],
  ["高橋", "データ移行が夜間に終わるか、少し心配です。"],
  ["佐藤", "次回は来週の同じ時間です。"],
];

const draft = (template: string, more: Partial<DraftRequest> = {}) => {
  let ids = 0;
  return draftMinutes({
    template,
    language: "ja",
    detail: "standard",
    facts: { title: "定例会", date: "2026年9月14日 10:00", participants: ["佐藤", "鈴木"] },
    lines: SAID.map(([speaker = "", text = ""], index) => ({
      id: `s${index + 1}`,
      text,
      quote: text,
      speaker,
      startMs: index * 10_000,
      fileLine: null,
    })),
    newId: () => String(++ids),
    ...more,
  });
};

const OUTLINE = `# 〈会議名〉
## 会議情報
- 開催日時：〈開催日時〉
- 開催場所：〈開催場所〉
## 決定事項
- 〈決定内容の要約〉
## タスク
- 〈対応事項の要約〉
## お知らせ
いつもの注意です。
- 案内：〈案内について〉
## 次回予定
- 開催日時：〈次回開催日時〉
`;

test("an outline's sections are filled in their order, each sentence with the way back to its source", () => {
  const { body_markdown, items } = draft(OUTLINE);
  expect(items.map(({ type }) => type)).toEqual(["decision", "task", "risk", "other"]);
  expect(body_markdown).toBe(`# 定例会 議事録

## 会議情報
- 開催日時：2026年9月14日 10:00
- 開催場所：記録なし

## 決定事項
- No.1｜公開日は来月1日で決定する
  - 決定者：佐藤
  - 根拠：[00:00:00] 佐藤「公開日は来月1日で決定します。」

## タスク
- No.1｜販売店への案内は、金曜までに送る
  - 担当：鈴木
  - 期限：金曜
  - 根拠：[00:00:10] 鈴木「販売店への案内は、金曜までに送ります。」

## リスク・課題
- No.1｜データ移行が夜間に終わるか、少し心配
  - 決定者：高橋
  - 根拠：[00:00:20] 高橋「データ移行が夜間に終わるか、少し心配です。」

<!-- other-items -->
## その他
- No.1｜次回は来週の同じ時間
  - 根拠：[00:00:30] 佐藤「次回は来週の同じ時間です。」

## お知らせ
いつもの注意です。
- 案内：販売店への案内は、金曜までに送ります。[00:00:10] <!-- source: s2 -->

## 次回予定
- 開催日時：来週 [00:00:30] <!-- source: s4 -->
`);
});

test("no sign in a title, a name or a spoken sentence is taken for a mark", () => {
  const typed = "*a* <b> `c` _d_";
  const line = { id: "s1", text: typed, quote: typed, speaker: typed, startMs: 0, fileLine: null };
  const { body_markdown } = draft("# 〈会議名〉\n## 会議情報\n- 参加者：〈参加者〉\n## 討議内容\n", {
    facts: { title: typed, date: "", participants: [typed] },
    lines: [line],
  });
  expect(plainText(plainMinutes(body_markdown, "ja"), vocabularyOf("ja"))).toBe(`${typed} 議事録

会議情報
・参加者：${typed}

討議内容

◆ ${typed}
・${typed}`);
});

test("a layout puts every item in exactly one block", () => {
  const layout = {
    version: 2,
    title: "報告",
    metadata: [{ label: "日時", kind: "date_time" }],
    sections: [
      {
        title: "担当ごとのタスク",
        blocks: [
          {
            kind: "repeat_group",
            heading_role: "party",
            heading_label: "担当",
            layout: "table",
            columns: ["やること", "期限"],
          },
        ],
      },
      { title: "気づき", blocks: [{ kind: "table", columns: ["内容", "誰"] }, { kind: "bullets" }] },
    ],
  };
  const { structured_content, items, body_markdown } = draft(
    `<!-- meeting-template:flexible-v2 -->\n${JSON.stringify(layout)}`,
  );
  const keys = (block: StructuredBlock): string[] =>
    block.kind === "item"
      ? [block.document_key]
      : block.kind === "table"
        ? block.rows
        : block.kind === "group"
          ? block.blocks.flatMap(keys)
          : [];
  const placed = structured_content?.sections.flatMap(({ blocks }) => blocks.flatMap(keys));
  expect(placed?.sort()).toEqual(items.map(({ document_key }) => document_key).sort());
  expect(items.map(({ source_section }) => source_section)).toEqual([
    "気づき",
    "担当ごとのタスク",
    "気づき",
    "気づき",
  ]);
  expect(body_markdown).toContain(
    "### 鈴木\n\n| やること | 期限 |\n| --- | --- |\n| 販売店への案内は、金曜までに送る | 金曜 |",
  );
});
