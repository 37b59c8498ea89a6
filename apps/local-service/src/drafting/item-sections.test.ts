import { unescapeWords } from "@rurove/api-client/typed-words";
import { expect, test } from "vitest";
import { writeItemSections } from "./item-sections";
import type { MinutesItem } from "./minutes-item";
import { plainMinutes } from "./plain-minutes";
import { vocabularyOf } from "./vocabulary";

test.each(["1. 見積もり", "- 会場", "# 12"])("a title that begins like a list stays a title: %s", (title) => {
  const item = { type: "task", title, evidence_segment_ids: [] } as unknown as MinutesItem;
  const text = plainMinutes(writeItemSections("# 定例会", [item], vocabularyOf("ja"), new Map()), "ja");
  const line = text.trimEnd().split("\n").at(-1) ?? "";
  expect(line).toMatch(/^- (\d+)?\\/);
  expect(unescapeWords(line)).toBe(`- ${title}`);
});
