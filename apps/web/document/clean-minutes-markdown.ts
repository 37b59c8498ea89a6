import { isItemType, sectionMeaning } from "@rurove/api-client/minutes-profiles";
import { EVIDENCE_LINE, isAbsent } from "./vocabulary";

/** The section below holds the items of no other type. */
const OTHER_ITEMS = /^<!--\s*other-items\s*-->\n?/gm;
const SOURCE_NOTE = /\s*<!--\s*source:[^>]*-->/g;
const PLACE_AT_END = /\s*\[(?:\d{1,2}:\d{2}:\d{2}|L\d+)\]\s*$/;
const LIST_MARK = /^\s*(?:[-*+]|\d+\.)\s+/;

/** Minutes as people read them: without evidence, numbering, notes to the software and what nobody mentioned. */
export function cleanMinutesMarkdown(text: string): string {
  // What begins with a section has an empty head.
  const [head = "", ...sections] = `\n${text}`
    .replaceAll("\r\n", "\n")
    .replace(OTHER_ITEMS, "")
    .split(/^(?=##(?!#))/m);

  const clean = (lines: readonly string[], isItems: boolean) =>
    lines
      .filter((line) => !(isItems && EVIDENCE_LINE.test(line)) && !isAbsent(line.replace(LIST_MARK, "")))
      .map((line) =>
        isItems ? line.replace(/^(\s*(?:[-*+]\s+)?)No\.\d+｜/, "$1") : line.replace(SOURCE_NOTE, ""),
      )
      .map((line) => line.replace(PLACE_AT_END, ""));

  const cleaned = sections.flatMap((section) => {
    const [title = "", ...body] = section.split("\n");
    const lines = clean(body, isItemType(sectionMeaning(title.replace(/^#+/, ""))));
    return lines.some((line) => line.trim() !== "") ? [title, ...lines] : [];
  });
  return [...clean(head.split("\n"), false), ...cleaned]
    .join("\n")
    .replace(/\n{3,}/g, "\n\n")
    .trim();
}
