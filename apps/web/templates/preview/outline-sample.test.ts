import { expect, test } from "vitest";
import { fillTemplateSample, outlineSample } from "./outline-sample";

test("an instruction shows what it asks for, one without words shows that the AI decides", () => {
  expect(fillTemplateSample("〈次回開催日時〉 〈toString〉 〈〉 [HH:MM:SS]")).toBe(
    "2026年9月21日（月） 10:00〜11:00 toStringの例 〈〉 [00:12:34]",
  );
  const { preamble, sections } = outlineSample("# 〈会議名〉\n## 所感\n- 予算：〈〉\n", "$&");
  expect(preamble).toBe("# マイページ刷新プロジェクト 第8回 定例会");
  expect(sections).toEqual([{ position: 0, text: "## 所感\n- 予算：$&" }]);
});

test("a section that minutes leave out doesn't move the others to another place", () => {
  const { sections } = outlineSample("## 一\n- 〈〉\n## 空\n\n## 三\n- 〈〉\n", "AI");
  expect(sections.map(({ position }) => position)).toEqual([0, 2]);
});
