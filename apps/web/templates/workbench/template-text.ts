import type { MinutesTemplate, TemplatePreset } from "@rurove/api-client/resources/templates";

/** What a member types into a template */
export interface TemplateText {
  name: string;
  content: string;
  writingGuidance: string;
  /** The built-in template that it goes back to; nobody changes it */
  preset: TemplatePreset;
}

const UNSAVED: TemplateText = { name: "", content: "", writingGuidance: "", preset: "standard" };

/** Null: one that isn't stored yet. */
export const templateTextOf = (template: MinutesTemplate | null): TemplateText =>
  template
    ? {
        name: template.name,
        content: template.content,
        writingGuidance: template.writing_guidance ?? "",
        preset: template.preset,
      }
    : UNSAVED;

const FIELDS = ["name", "writingGuidance", "content"] as const;

const isSameField = (field: (typeof FIELDS)[number], one: TemplateText, other: TemplateText): boolean =>
  field === "content" ? one.content === other.content : one[field].trim() === other[field].trim();

export const isSameTemplateText = (one: TemplateText, other: TemplateText): boolean =>
  FIELDS.every((field) => isSameField(field, one, other));

/** Field by field; null when one was changed here and elsewhere. */
export function joinTemplateTexts(
  from: TemplateText,
  mine: TemplateText,
  theirs: TemplateText,
): TemplateText | null {
  // It was deleted: what was typed is a template of its own.
  if (isSameTemplateText(theirs, UNSAVED)) return mine;
  const joined = { ...mine };
  for (const field of FIELDS) {
    if (isSameField(field, from, mine)) joined[field] = theirs[field];
    else if (!isSameField(field, from, theirs) && !isSameField(field, mine, theirs)) return null;
  }
  return joined;
}

/** The stored words that aren't on the screen */
export function differingWords(mine: TemplateText, theirs: TemplateText): string {
  const lines = new Set(mine.content.split(/\r?\n/));
  return [
    ...(["name", "writingGuidance"] as const)
      .filter((field) => !isSameField(field, mine, theirs))
      .map((field) => theirs[field]),
    ...theirs.content.split(/\r?\n/).filter((line) => !lines.has(line)),
  ].join("\n");
}
