import { expect, test } from "vitest";
import { matchesAll, matchRanges, searchWords } from "./match-text";

const marked = (text: string, query: string) =>
  matchesAll(text, searchWords(query)) &&
  matchRanges(text, searchWords(query)).map(([from, to]) => text.slice(from, to));

test.each([
  ["公開日は来月１日です", "来月1日", ["来月１日"]],
  ["ﾃｽﾄの件", "テスト", ["ﾃｽﾄ"]],
  ["Nguyễn Thị Lan", "lan nguyen", ["Nguyễn", "Lan"]],
  ["㍿こもれび 定例", "式会", ["㍿"]],
  ["カキの話", "ガキ", false],
])("%s | %s", (text, query, found) => expect(marked(text, query)).toEqual(found));
