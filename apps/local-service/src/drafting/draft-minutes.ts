import { draftItems } from "./draft-items";
import { draftLayout } from "./draft-layout";
import { draftOutline, type MeetingFacts } from "./draft-outline";
import { writeItemSections } from "./item-sections";
import type { MinutesItem } from "./minutes-item";
import { readTemplate } from "./read-template";
import type { SpokenLine } from "./spoken-line";
import { placeItems, type StructuredMinutes, structuredMarkdown } from "./structured-minutes";
import { vocabularyOf } from "./vocabulary";

export interface DraftRequest {
  template: string;
  language: string;
  detail: "standard" | "detailed";
  facts: MeetingFacts;
  /** Every sentence that is not cut. */
  lines: SpokenLine[];
  newId: () => string;
}

export interface MinutesContent {
  body_markdown: string;
  structured_content: StructuredMinutes | null;
  items: MinutesItem[];
}

/** Minutes along the template, in which every item leads back to the sentences it was read from. */
export const draftMinutes = ({
  template,
  language,
  detail,
  facts,
  lines,
  newId,
}: DraftRequest): MinutesContent => {
  const words = vocabularyOf(language);
  const items = draftItems(lines).map(
    ({ evidence, ...item }): MinutesItem => ({
      ...item,
      id: newId(),
      document_key: newId(),
      evidence_segment_ids: evidence.map(({ id }) => id),
      evidence_quotes: Object.fromEntries(evidence.map(({ id, quote }) => [id, quote])),
      source_section: null,
      no_source: evidence.length === 0,
    }),
  );
  const source = { facts, lines, items, words, detailed: detail === "detailed" };
  const read = readTemplate(template);
  if (read.form === "layout") {
    const structured = draftLayout(read.layout, source);
    return {
      body_markdown: structuredMarkdown(structured, items, words),
      structured_content: structured,
      items: placeItems(items, structured),
    };
  }
  const spoken = new Map(lines.map((line) => [line.id, line]));
  const body = writeItemSections(draftOutline(read.sections, source), items, words, spoken);
  return { body_markdown: body, structured_content: null, items };
};
