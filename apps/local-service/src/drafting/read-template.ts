import { type SectionMeaning, sectionMeaning } from "@rurove/api-client/minutes-profiles";
import { readLayout, type TemplateLayout } from "./template-layout";

/** A line of an outline: what stands in 〈…〉 is written by the drafting, the rest is copied. */
export type OutlineLine =
  | { kind: "copied"; text: string }
  | { kind: "written"; prefix: string; label: string; hint: string }
  | { kind: "pair"; prefix: string; lead: string; hint: string };

export interface OutlineSection {
  title: string;
  /** null = a section of the member's own. */
  meaning: SectionMeaning | null;
  lines: OutlineLine[];
}

export type Template =
  { form: "outline"; sections: OutlineSection[] } | { form: "layout"; layout: TemplateLayout };

const PAIR = /^(\s*(?:[-*+]|\d+\.)\s+)〈([^〉]*)〉[：:]\s*〈([^〉]*)〉\s*$/u;
const WRITTEN = /^(\s*(?:[-*+]|\d+\.)\s+)(?:([^〈〉]*)[：:]\s*)?〈([^〉]*)〉\s*$/u;

const readLine = (text: string): OutlineLine => {
  const pair = PAIR.exec(text);
  if (pair) return { kind: "pair", prefix: pair[1] ?? "", lead: pair[2] ?? "", hint: pair[3] ?? "" };
  const written = WRITTEN.exec(text);
  if (written)
    return { kind: "written", prefix: written[1] ?? "", label: written[2] ?? "", hint: written[3] ?? "" };
  return { kind: "copied", text: text.trimEnd() };
};

/** Reads a stored template; stored ones were checked when they were saved, anything unreadable is an outline. */
export const readTemplate = (content: string): Template => {
  const layout = readLayout(content);
  if (layout) return { form: "layout", layout };
  const sections = content
    .split(/^##(?!#)[ \t]*/m)
    .slice(1)
    .map((text): OutlineSection => {
      const [title = "", ...lines] = text.split(/\r?\n/);
      return {
        title: title.trim(),
        meaning: sectionMeaning(title),
        lines: lines.filter((line) => line.trim()).map(readLine),
      };
    });
  return { form: "outline", sections };
};
