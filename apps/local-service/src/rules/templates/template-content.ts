import { isItemType } from "@rurove/api-client/minutes-profiles";
import { readTemplate } from "../../drafting/read-template";
import { isValidLayout } from "../../drafting/template-layout";
import type { Preset } from "../../store/records/templates";
import { PRESET_OUTLINES } from "./preset-outlines";

const FREE_OUTLINE = "<!-- meeting-template:flexible-v1 -->";

/** Sections that hold an instruction for the drafting, by their meaning. */
const writtenSections = (content: string): Set<string | null> => {
  const template = readTemplate(content);
  if (template.form === "layout") return new Set();
  return new Set(
    template.sections
      .filter(({ lines }) => lines.some(({ kind }) => kind !== "copied"))
      .map(({ meaning }) => meaning),
  );
};

/**
 * Whether minutes can be drafted along this text: an outline must keep the sections from which the items are read and
 * the information about the meeting, unless it declares itself free.
 */
export function isUsableTemplate(content: string, preset: Preset): boolean {
  const layout = isValidLayout(content);
  if (layout !== null) return layout;
  if (content.includes(FREE_OUTLINE)) return true;
  const kept = writtenSections(content);
  return [...writtenSections(PRESET_OUTLINES[preset])].every(
    (meaning) => !(meaning === "information" || isItemType(meaning)) || kept.has(meaning),
  );
}
