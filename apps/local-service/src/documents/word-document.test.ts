import mammoth from "mammoth";
import { expect, test } from "vitest";
import { writeItemSections } from "../drafting/item-sections";
import type { MinutesItem } from "../drafting/minutes-item";
import { plainMinutes } from "../drafting/plain-minutes";
import { vocabularyOf } from "../drafting/vocabulary";
import { wordDocument } from "./word-document";

test("a Word file has headings, and tables where entries have labelled details", async () => {
  const markdown = `# 定例会 議事録

## 会議情報
- 開催日時：2026年9月14日 10:00
- 参加者：佐藤、鈴木

## タスク
- 見積を送る
  - 担当：佐藤
  - 期限：月末
- 会場を探す
  - 担当：鈴木

## 討議内容
### 納期
- 月末で合意した。
`;
  const { value } = await mammoth.convertToHtml({ buffer: await wordDocument("定例会", markdown) });
  const html = value.replace(/<(\/?)t(?:head|body)>/g, "").replace(/<\/?(?:p|strong)>/g, "");
  expect(html).toContain("<h1>会議情報</h1><table><tr><td>開催日時</td><td>2026年9月14日 10:00</td></tr>");
  expect(html).toContain("<tr><td>見積を送る</td><td>佐藤</td><td>月末</td></tr>");
  expect(html).toContain("<tr><td>会場を探す</td><td>鈴木</td><td></td></tr>");
  expect(html).toContain("<h2>納期</h2><ul><li>月末で合意した。</li></ul>");
});

test("what was typed into an item stands in the file line by line, and no sign of it is taken for a mark", async () => {
  const item = {
    type: "task",
    title: "*至急* 1. 見積",
    detail: "一行目\n- 二行目\n\n# <b>三行目</b>",
  } as MinutesItem;
  const written = writeItemSections(
    "",
    [{ ...item, evidence_segment_ids: [] }],
    vocabularyOf("ja"),
    new Map(),
  );
  const file = await wordDocument("定例会", plainMinutes(written, "ja"));
  const { value } = await mammoth.convertToHtml({ buffer: file });
  expect(value).toContain("*至急* 1. 見積");
  expect(value).toContain("一行目<br />- 二行目<br /><br /># &lt;b&gt;三行目&lt;/b&gt;");
});
