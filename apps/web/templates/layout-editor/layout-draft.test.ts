import { expect, test } from "vitest";
import { type FlexibleTemplate, isFlexibleTemplate, type LayoutBlock } from "../format/flexible-template";
import {
  changeEntry,
  layoutDraftToTemplate,
  newBlock,
  swapWithNextLive,
  templateToLayoutDraft,
  turnBlock,
  turnGroup,
} from "./layout-draft";

const names = { column: "新しい列", group: "話題" };
const written = (block: Parameters<typeof turnBlock>[0]): LayoutBlock | undefined =>
  layoutDraftToTemplate({
    title: "",
    metadata: [],
    sections: [{ id: "", value: "", blocks: [block] }],
  }).sections[0]?.blocks[0];

test("a table has its columns again after it was bullets for a while", () => {
  const table = newBlock({ kind: "table", columns: ["担当", "期限"] });
  const bullets = turnBlock(table, "bullets", names);
  expect(written(bullets)).toEqual({ kind: "bullets" });
  expect(written(turnBlock(bullets, "table", names))).toEqual({ kind: "table", columns: ["担当", "期限"] });
});

test("a group of bullets is written without columns, and gets one as a table", () => {
  const group = turnBlock(newBlock({ kind: "bullets" }), "repeat_group", names);
  expect(written(group)).toMatchObject({ layout: "bullets", columns: [] });
  const table = turnGroup(group, "table", names);
  expect(written(table)).toMatchObject({ layout: "table", columns: ["新しい列"] });
  expect(written(turnGroup(table, "bullets", names))).toMatchObject({ layout: "bullets", columns: [] });
});

test("what was removed is left out, and what moves passes over it", () => {
  const template: FlexibleTemplate = {
    version: 2,
    title: "報告",
    metadata: [],
    sections: ["一", "二", "三"].map((title) => ({ title, blocks: [{ kind: "bullets" }] })),
  };
  const draft = templateToLayoutDraft(template);
  expect(layoutDraftToTemplate(draft)).toEqual(template);
  const removed = changeEntry(draft.sections, draft.sections[1]?.id ?? "", { deleted: true });
  const [first] = removed;
  const sections = first ? swapWithNextLive(removed, first, 1) : [];
  const result = layoutDraftToTemplate({ ...draft, sections });
  expect(result.sections.map(({ title }) => title)).toEqual(["三", "一"]);
  expect(isFlexibleTemplate(result)).toBe(true);
});
