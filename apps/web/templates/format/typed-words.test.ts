import { expect, test } from "vitest";
import { updateOutlineLine } from "./edit-outline";
import { hasFlexibleTemplateMarker } from "./flexible-template";
import { parseTemplateOutline, serializeOutline } from "./template-outline";
import { typedInstruction, typedLabel, typedLiteral } from "./typed-words";

const CLEAN = { raw: typedLiteral, label: typedLabel, lead: typedInstruction, hint: typedInstruction };
const LINES = { raw: "社外秘", label: "- 予算：〈金額〉", lead: "- 〈話題〉：〈要点〉", hint: "2. 〈金額〉" };

const TYPED = [
  "## 見出し",
  "### 小見出し",
  "# 題",
  "- 〈全部〉",
  "- 担当：〈名前〉",
  "1. 〈話題〉：〈要点〉",
  "〈社外秘〉です",
  " 前と後ろ ",
  "予算：",
  "予算： 上限: ",
  "二行\r\nです\nね",
  "<!-- meeting-template:flexible-v1 -->",
  '$& $1 \\ " <b> | **太字**',
];

test.each(Object.keys(LINES) as (keyof typeof LINES)[])(
  "whatever is typed as the %s of a line is there again when the template is opened",
  (field) => {
    for (const text of TYPED) {
      const typed = CLEAN[field](text);
      const outline = parseTemplateOutline(`## 所感\r\n${LINES[field]}\r\n## 次\r\n`);
      const [section] = outline.sections;
      const line = section?.lines[1];
      // A line of its own ends like the others of the text.
      const changes = { [field]: field === "raw" ? `${typed}\r` : typed };
      const written = serializeOutline(
        updateOutlineLine(outline, section?.id ?? "", line?.id ?? "", changes),
      );
      const again = parseTemplateOutline(written);
      expect(again.sections.map(({ title, kind }) => [title, kind])).toEqual([
        ["所感", "free"],
        ["次", "free"],
      ]);
      expect(again.sections[0]?.lines[1]).toMatchObject({ kind: line?.kind, ...changes });
      expect(hasFlexibleTemplateMarker(written)).toBe(false);
    }
  },
);

test("only what the format reserves is changed while somebody types", () => {
  expect(TYPED.map(typedLiteral)).toEqual([
    "＃＃ 見出し",
    "### 小見出し",
    "# 題",
    "-  全部 ",
    "- 担当： 名前 ",
    "1.  話題 ： 要点 ",
    "〈社外秘〉です",
    " 前と後ろ ",
    "予算：",
    "予算： 上限: ",
    "二行 です ね",
    "＜!-- meeting-template:flexible-v1 -->",
    '$& $1 \\ " <b> | **太字**',
  ]);
});
