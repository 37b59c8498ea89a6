import { minutesProfiles } from "@rurove/api-client/minutes-profiles";
import { expect, test } from "vitest";
import { cleanMinutesMarkdown } from "./clean-minutes-markdown";
import { readMinutesBody, sourceIdsOf, sourceSecondOf, writeMinutesBody } from "./minutes-body";
import { detectMinutesProfile } from "./vocabulary";

const MINUTES = `# 定例会 議事録

## 会議情報
- 日時：2026年9月14日 10:00
- 場所：記録なし

## タスク
- No.1｜見積を送る
  - 担当：佐藤
  - 根拠：[00:12:34] 佐藤「見積は私が送ります。」

## リスク・課題
- 該当なし

<!-- other-items -->
## その他
- No.1｜次回は来週

## 討議内容
### 納期
#### \\*仮\\* 1. 案
- 月末までに終える。[00:18:02] <!-- source: 0f0c, 7a21 -->
1. 場所：未定[L12]
*重要* な _注_ と C:\\*
`;

test("text that is read and written again stays the same to the letter", () => {
  expect(writeMinutesBody(readMinutesBody(MINUTES))).toBe(MINUTES);
});

test("a line keeps its mark, its label and its source apart from its words", () => {
  const lines = readMinutesBody(MINUTES);
  const place = (words: string) => lines.find(({ text }) => text === words);
  expect(place("2026年9月14日 10:00")).toMatchObject({ kind: "bullet", before: "- 日時：" });
  expect(place("*仮* 1. 案")).toMatchObject({ kind: "heading" });
  expect(place("場所：未定")).toMatchObject({ before: "1. ", after: "[L12]" });
  const said = place("月末までに終える。");
  expect(said && [sourceIdsOf(said), sourceSecondOf(said)]).toEqual([["0f0c", "7a21"], 1082]);
});

test.each(["## タスク", "1. 番号つき", "会議は[00:10:00]", "*星*", "| 表"])(
  "typed words are read as they were typed, and never become structure: %s",
  (words) => {
    const lines = readMinutesBody("## 概要\n予定どおり\n- 次へ").map((line) =>
      line.kind === "section" ? line : { ...line, text: words },
    );
    expect(readMinutesBody(writeMinutesBody(lines)).map(({ kind, text }) => [kind, text])).toEqual([
      ["section", "概要"],
      ["paragraph", words],
      ["bullet", words],
    ]);
  },
);

test("a line that begins with a ticket's number is read like any other", () => {
  expect(readMinutesBody("## 概要\n#12 の不具合を直した。")[1]).toMatchObject({
    kind: "paragraph",
    before: "",
  });
});

test("minutes are passed on without evidence, numbers, notes and what nobody mentioned", () => {
  expect(cleanMinutesMarkdown(MINUTES)).toBe(`# 定例会 議事録

## 会議情報
- 日時：2026年9月14日 10:00

## タスク
- 見積を送る
  - 担当：佐藤

## その他
- 次回は来週

## 討議内容
### 納期
#### \\*仮\\* 1. 案
- 月末までに終える。
1. 場所：未定
*重要* な _注_ と C:\\*`);
});

test.each([
  ["## Decisions\n## Tasks\n## タスク", minutesProfiles.en],
  ["## Quyết định\n### Tasks", minutesProfiles.vi],
  ["## Tasks\n## タスク", minutesProfiles.ja],
  ["no titles", minutesProfiles.ja],
])("the words of %j are told by its section titles", (text, profile) => {
  expect(detectMinutesProfile(text)).toBe(profile);
});
