import { expect, test } from "vitest";
import { vocabularyOf } from "../drafting/vocabulary";
import { plainText } from "./plain-text";

test("minutes read well where nothing but the characters arrives", () => {
  const markdown = `# 定例会 \\*臨時\\*

## 会議情報
- 日時：2026年9月14日 10:00
- 参加者：佐藤、鈴木

## タスク
- 見積を送る
  - 内容：一行目  
    二行目

    \\- 三行目
  - 担当：佐藤
  - 期限：月末
- 会場を探す

## 討議内容
### 納期
- 月末で合意した。

| 関心 | 次の対応 |
| --- | --- |
| 価格 | 案を作る |
`;
  expect(plainText(markdown, vocabularyOf("ja"))).toBe(`定例会 *臨時*

会議情報
日時：2026年9月14日 10:00
参加者：佐藤、鈴木

タスク
・見積を送る（担当：佐藤、期限：月末）
　一行目
　二行目

　- 三行目
・会場を探す

討議内容

◆ 納期
・月末で合意した。
・価格（次の対応：案を作る）`);
  const english = "## Tasks\n- Send it\n  - Assignee: Emma\n  - Due: Friday";
  expect(plainText(english, vocabularyOf("en"))).toBe("Tasks\n- Send it (Assignee: Emma, Due: Friday)");
});
