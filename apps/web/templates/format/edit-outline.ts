import {
  FIXED_SECTION_TITLES,
  nextOutlineId,
  type OutlineLine,
  type OutlineSection,
  parseOutlineLine,
  type TemplateOutline,
} from "./template-outline";

type LineChanges = Partial<Pick<OutlineLine, "raw" | "label" | "hint" | "lead" | "deleted">>;

/** What the AI writes is put together from its parts again; its kind stays, whatever is typed. */
function withRaw(line: OutlineLine): OutlineLine {
  const { kind, prefix, label, separator, lead, hint, suffix } = line;
  if (kind === "pair") return { ...line, raw: `${prefix}〈${lead}〉${separator}〈${hint}〉${suffix}` };
  if (kind !== "ai") return line;
  return { ...line, raw: `${prefix}${label && label + separator}〈${hint}〉${suffix}` };
}

const changeSection = (
  outline: TemplateOutline,
  sectionId: string,
  change: (section: OutlineSection) => OutlineSection,
): TemplateOutline => ({
  ...outline,
  sections: outline.sections.map((section) => (section.id === sectionId ? change(section) : section)),
});

export const updateOutlineLine = (
  outline: TemplateOutline,
  sectionId: string,
  lineId: string,
  changes: LineChanges,
): TemplateOutline =>
  changeSection(outline, sectionId, (section) => ({
    ...section,
    lines: section.lines.map((line) => (line.id === lineId ? withRaw({ ...line, ...changes }) : line)),
  }));

/** The sections that hold items are moved as one. */
export function outlineSectionGroups({ sections }: TemplateOutline): OutlineSection[][] {
  const items = sections.filter(({ kind }) => kind === "items");
  return sections.flatMap((section) => {
    if (section.kind !== "items") return [[section]];
    return section === items[0] ? [items] : [];
  });
}

const isGone = (group: readonly OutlineSection[]) => group[0]?.deleted === true;
const isPinned = (group: readonly OutlineSection[]) =>
  group[0]?.kind === "info" || group[0]?.kind === "agenda";

/** The group and the one that it would change places with; null where it can't. */
function findMove(groups: readonly OutlineSection[][], sectionId: string, direction: 1 | -1) {
  const shown = groups.filter((group) => !isGone(group));
  const place = shown.findIndex(([first]) => first?.id === sectionId);
  const [moved, other] = [shown[place], shown[place + direction]];
  return moved && other && !isPinned(moved) && !isPinned(other) ? { moved, other } : null;
}

export const canMoveOutlineSection = (
  outline: TemplateOutline,
  sectionId: string,
  direction: 1 | -1,
): boolean => findMove(outlineSectionGroups(outline), sectionId, direction) !== null;

export function moveOutlineSection(
  outline: TemplateOutline,
  sectionId: string,
  direction: 1 | -1,
): TemplateOutline {
  const groups = outlineSectionGroups(outline);
  const move = findMove(groups, sectionId, direction);
  if (!move) return outline;
  const { moved, other } = move;
  const sections = groups.flatMap((group) => (group === moved ? other : group === other ? moved : group));
  return { ...outline, sections };
}

export const renameOutlineSection = (
  outline: TemplateOutline,
  sectionId: string,
  title: string,
): TemplateOutline =>
  changeSection(outline, sectionId, (section) => ({
    ...section,
    title,
    heading: `## ${title}${section.heading.endsWith("\r") ? "\r" : ""}`,
  }));

/** It stays in the outline, and can come back, until the text is read anew. */
export const removeOutlineSection = (outline: TemplateOutline, sectionId: string): TemplateOutline =>
  changeSection(outline, sectionId, (section) => ({ ...section, deleted: true }));

export const restoreOutlineSection = (outline: TemplateOutline, sectionId: string): TemplateOutline =>
  changeSection(outline, sectionId, (section) => ({ ...section, deleted: false }));

/** Why a section can't be called that: nothing stands there, or the service would take it for another. */
export function outlineSectionTitleProblem(
  { flexible }: TemplateOutline,
  { kind, title }: OutlineSection,
): "required" | "fixed" | null {
  if (title.trim() === "") return "required";
  const isFixed = kind === "info" || kind === "items" || flexible;
  return !isFixed && FIXED_SECTION_TITLES.has(title.trim()) ? "fixed" : null;
}

export const isValidOutline = (outline: TemplateOutline): boolean =>
  outline.sections.every((section) => section.deleted || !outlineSectionTitleProblem(outline, section));

const EMPTY_AI_LINE = "- 〈〉";

/** Behind the group that begins with the section, or at the start. */
export function addFreeOutlineSection(
  outline: TemplateOutline,
  afterSectionId: string | null,
  title: string,
): TemplateOutline {
  const added: OutlineSection = {
    id: nextOutlineId(),
    title,
    heading: `## ${title}`,
    kind: "free",
    lines: ["", EMPTY_AI_LINE, "", ""].map(parseOutlineLine),
  };
  const last = outlineSectionGroups(outline)
    .find(([first]) => first?.id === afterSectionId)
    ?.at(-1);
  const place = last ? outline.sections.indexOf(last) + 1 : 0;
  return { ...outline, sections: outline.sections.toSpliced(place, 0, added) };
}

/** Before the blank lines that end the section. */
export const addOutlineLine = (
  outline: TemplateOutline,
  sectionId: string,
  literal = false,
): TemplateOutline =>
  changeSection(outline, sectionId, (section) => {
    const lastWritten = section.lines.findLastIndex(({ kind }) => kind !== "blank");
    const line = parseOutlineLine(literal ? "" : EMPTY_AI_LINE);
    const added: OutlineLine = literal ? { ...line, kind: "literal" } : line;
    return { ...section, lines: section.lines.toSpliced(Math.max(1, lastWritten + 1), 0, added) };
  });
