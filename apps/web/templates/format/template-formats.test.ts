import { expect, test } from "vitest";
import {
  addFreeOutlineSection,
  addOutlineLine,
  canMoveOutlineSection,
  moveOutlineSection,
  outlineSectionTitleProblem,
  renameOutlineSection,
  updateOutlineLine,
} from "./edit-outline";
import {
  FLEXIBLE_TEMPLATE_MARKER,
  FLEXIBLE_V1_TEMPLATE_MARKER,
  type FlexibleTemplate,
  type LayoutBlock,
  loadFlexibleTemplate,
  parseFlexibleTemplate,
  serializeFlexibleTemplate,
} from "./flexible-template";
import { parseOutlineLine, parseTemplateOutline, serializeOutline } from "./template-outline";
import { templateSections } from "./template-sections";

const OUTLINE = `# 議事録\r
\r
## 会議情報\r
- 日時：〈開催日時〉\r
##本日の議題\r
- 〈議題〉\r
## 決定事項\r
### No.1\r
## 所感\r
- 〈話題〉： 〈要点〉\r
##  リスク \r
なし`;

const titles = (text: string) => parseTemplateOutline(text).sections.map(({ title }) => title);
const idOf = (outline: ReturnType<typeof parseTemplateOutline>, title: string) =>
  outline.sections.find((section) => section.title === title)?.id ?? "";

test("an outline that nobody changed is written back to the letter", () => {
  for (const text of [
    OUTLINE,
    "",
    "前書きだけ",
    "##\n\n##空\u2028白",
    `${FLEXIBLE_V1_TEMPLATE_MARKER}\n## a`,
  ])
    expect(serializeOutline(parseTemplateOutline(text))).toBe(text);
  expect(titles(OUTLINE)).toEqual(["会議情報", "本日の議題", "決定事項", "所感", "リスク"]);
});

test("the meaning of a section follows from its exact title, and from none in a flexible outline", () => {
  const text = "## 会議情報\n## リスク\n## 討議内容\n## その他\n## **決定事項**\n";
  const kinds = (content: string) => parseTemplateOutline(content).sections.map(({ kind }) => kind);
  expect(kinds(text)).toEqual(["info", "items", "discussion", "free", "free"]);
  expect(new Set(kinds(text + FLEXIBLE_V1_TEMPLATE_MARKER))).toEqual(new Set(["free"]));
});

test.each([
  ["- 〈〉", { kind: "ai", label: "", hint: "" }],
  ["-〈〉", { kind: "literal" }],
  [
    "  2. 担当：窓口: 〈名前〉 \r",
    { kind: "ai", label: "担当：窓口", separator: ": ", hint: "名前", suffix: " \r" },
  ],
  ["1. 〈話題〉：〈要点〉", { kind: "pair", lead: "話題", hint: "要点" }],
  ["- 〈一〉〈二〉", { kind: "literal" }],
  ["\u3000\r", { kind: "blank" }],
])("the line %j", (raw, parts) => {
  expect(parseOutlineLine(raw)).toMatchObject({ raw, ...parts });
});

test("edited lines and titles keep their list marks and line ends", () => {
  let outline = parseTemplateOutline(OUTLINE);
  const line = (section: number) => outline.sections[section]?.lines[1]?.id ?? "";
  outline = updateOutlineLine(outline, idOf(outline, "本日の議題"), line(1), { hint: "話すこと" });
  outline = updateOutlineLine(outline, idOf(outline, "所感"), line(3), { lead: "名前" });
  outline = renameOutlineSection(outline, idOf(outline, "所感"), "まとめ");
  outline = addOutlineLine(outline, idOf(outline, "所感"));
  outline = addOutlineLine(outline, idOf(outline, "まとめ"), true);
  expect(serializeOutline(outline)).toBe(
    OUTLINE.replace("〈議題〉", "〈話すこと〉")
      .replace("## 所感", "## まとめ")
      .replace("〈話題〉： 〈要点〉\r\n", "〈名前〉： 〈要点〉\r\n\n"),
  );
});

test("sections of items move together, and nothing passes information or agenda", () => {
  const outline = parseTemplateOutline(OUTLINE);
  const can = (title: string, direction: 1 | -1) =>
    canMoveOutlineSection(outline, idOf(outline, title), direction);
  expect([can("会議情報", 1), can("決定事項", -1), can("決定事項", 1), can("所感", -1)]).toEqual([
    false,
    false,
    true,
    true,
  ]);
  const moved = serializeOutline(moveOutlineSection(outline, idOf(outline, "所感"), -1));
  expect(titles(moved)).toEqual(["会議情報", "本日の議題", "所感", "決定事項", "リスク"]);

  const added = addFreeOutlineSection(outline, idOf(outline, "決定事項"), "次回");
  expect(serializeOutline(added).endsWith("なし\n\n## 次回\n- 〈〉\n\n")).toBe(true);
});

test("a section of one's own can't take the title of another's meaning", () => {
  const problem = (text: string, title: string) => {
    const outline = parseTemplateOutline(text);
    const renamed = renameOutlineSection(outline, idOf(outline, "所感"), title);
    return renamed.sections[0] && outlineSectionTitleProblem(renamed, renamed.sections[0]);
  };
  expect(problem("## 所感", " ")).toBe("required");
  expect(problem("## 所感", "タスク")).toBe("fixed");
  expect(problem("## 所感", "本日の議題")).toBeNull();
  expect(problem(`## 所感\n${FLEXIBLE_V1_TEMPLATE_MARKER}`, "タスク")).toBeNull();
});

const layout = (changes: Partial<FlexibleTemplate> = {}, ...blocks: unknown[]): FlexibleTemplate => ({
  version: 2,
  title: "報告",
  metadata: [{ label: "日時", kind: "date_time" }],
  sections: [
    { title: "要点", blocks: (blocks.length > 0 ? blocks : [{ kind: "bullets" }]) as LayoutBlock[] },
  ],
  ...changes,
});
const fields = (count: number, label = (index: number) => `欄${index}`): FlexibleTemplate["metadata"] =>
  Array.from({ length: count }, (_, index) => ({ label: label(index), kind: "custom" }));
const bullets = { kind: "bullets" };
const table = (...columns: string[]) => ({ kind: "table", columns });
const group = { kind: "repeat_group", heading_role: "topic", heading_label: "話題", layout: "bullets" };

test.each<[string, FlexibleTemplate, shown: boolean, savable: boolean]>([
  ["20 fields", layout({ metadata: fields(20) }), true, true],
  ["21 fields", layout({ metadata: fields(21) }), true, false],
  ["two fields of one name", layout({ metadata: fields(2, () => "欄") }), true, false],
  [
    "names that differ in a space",
    layout({ metadata: fields(2, (index) => (index ? "欄 " : "欄")) }),
    true,
    true,
  ],
  ["a title of 200", layout({ title: "あ".repeat(200) }), true, true],
  ["a title of 201", layout({ title: "あ".repeat(201) }), true, false],
  ["a title that would end a cell", layout({ title: "a|b" }), true, false],
  ["a blank title", layout({ title: " " }), true, false],
  ["bullets after bullets", layout({}, bullets, bullets), true, false],
  ["a table between bullets", layout({}, bullets, table("列"), bullets), true, true],
  ["a table without columns", layout({}, table()), true, false],
  ["a group of bullets", layout({}, { ...group, columns: [] }), true, true],
  ["a group of bullets with columns", layout({}, { ...group, columns: ["列"] }), false, false],
  ["an unknown block", layout({}, { kind: "chart", columns: [] }), false, false],
  ["no sections", layout({ sections: [] }), true, false],
])("a layout with %s", (_, template, shown, savable) => {
  const text = serializeFlexibleTemplate(template);
  expect(parseFlexibleTemplate(text)).toEqual(shown ? template : null);
  expect(loadFlexibleTemplate(text)).toEqual(savable ? template : null);
});

test("a layout begins with its marker, and the JSON follows", () => {
  const json = JSON.stringify(layout(), null, 2);
  expect(parseFlexibleTemplate(`\uFEFF ${FLEXIBLE_TEMPLATE_MARKER}\r\n${json}`)).toEqual(layout());
  for (const text of [`\n${FLEXIBLE_TEMPLATE_MARKER}\n${json}`, FLEXIBLE_TEMPLATE_MARKER, json])
    expect(parseFlexibleTemplate(text)).toBeNull();
});

test.each([
  ["", []],
  ["本文だけ", ["本文だけ"]],
  ["# 題\n## 一 \r\na\n##\n### 細目\n##二", ["# 題\n## 一 \r\na\n##\n### 細目\n", "##二"]],
])("the sections of %j", (text, stretches) => {
  expect(templateSections(text).map(({ start, end }) => text.slice(start, end))).toEqual(stretches);
});

test("the sections of a layout are counted", () => {
  expect(templateSections(serializeFlexibleTemplate(layout()))).toEqual([
    { title: "要点", start: 0, end: 1 },
  ]);
});
