import { byItemField, type ItemField } from "@rurove/api-client/item-fields";
import { isItemType, sectionMeaning } from "@rurove/api-client/minutes-profiles";
import type { MinutesContent } from "./draft-minutes";
import { writeItemSections } from "./item-sections";
import { joinSections, splitSections } from "./markdown-sections";
import type { MinutesItem } from "./minutes-item";
import type { SpokenLine } from "./spoken-line";
import type { StructuredBlock, StructuredMinutes } from "./structured-minutes";
import { structuredMarkdown } from "./structured-minutes";
import { inLanguage } from "./template-words";
import { vocabularyOf } from "./vocabulary";

/** Names stay as they are. */
const IS_NAME: Record<ItemField, boolean> = {
  owner_text: true,
  assignee_text: true,
  due_text: false,
  directed_to_text: true,
};

/**
 * Stands in for machine translation: headings and labels are translated, sentences are marked with the language they
 * would be in. Evidence, keys and structure stay as they are.
 */
export function translateMinutes(
  { body_markdown, structured_content, items }: MinutesContent,
  language: string,
  lines: SpokenLine[],
): MinutesContent {
  const words = vocabularyOf(language);
  const translate = (text: string) =>
    text.replace(/^([ \t]*(?:(?:[-*]|#+)[ \t]+)?)(?=\S)(?!\||<!--)/gm, `$1[${language}] `);

  const translated = items.map(
    (item): MinutesItem => ({
      ...item,
      title: translate(item.title),
      detail: translate(item.detail),
      ...byItemField((field) => {
        const text = item[field];
        return text && !IS_NAME[field] ? translate(text) : text;
      }),
      source_section: item.source_section && translate(item.source_section),
    }),
  );

  if (structured_content) {
    const block = (source: StructuredBlock): StructuredBlock => {
      if (source.kind === "text") return { ...source, content: translate(source.content) };
      if (source.kind === "group") {
        return { ...source, title: translate(source.title), blocks: source.blocks.map(block) };
      }
      if (source.kind === "table") {
        return {
          ...source,
          columns: source.columns.map((column) => ({ ...column, label: translate(column.label) })),
        };
      }
      return source;
    };
    const structured: StructuredMinutes = {
      title: translate(structured_content.title),
      metadata: structured_content.metadata.map(({ label, value }) => ({
        label: inLanguage(label, words.locale),
        value,
      })),
      sections: structured_content.sections.map((section) => ({
        ...section,
        title: translate(section.title),
        blocks: section.blocks.map(block),
      })),
    };
    return {
      body_markdown: structuredMarkdown(structured, translated, words),
      structured_content: structured,
      items: translated,
    };
  }

  const { head, sections } = splitSections(body_markdown);
  const body = joinSections({
    head: translate(head),
    sections: sections.map((section) => {
      const meaning = sectionMeaning(section.title);
      if (isItemType(meaning)) return { title: words.types[meaning], body: "" };
      return {
        title: meaning ? words[meaning] : inLanguage(section.title, words.locale),
        body: section.body
          .split("\n")
          .map((line) =>
            meaning === "information"
              ? line.replace(
                  /^(\s*- )([^：:]+)([：:]\s*)?/u,
                  (_, start, label, colon) =>
                    start + inLanguage(label, words.locale) + (colon ? words.colon : ""),
                )
              : translate(line),
          )
          .join("\n"),
      };
    }),
  });
  return {
    body_markdown: writeItemSections(body, translated, words, new Map(lines.map((line) => [line.id, line]))),
    structured_content: null,
    items: translated,
  };
}
