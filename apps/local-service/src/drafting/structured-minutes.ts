import { escapeWords } from "@rurove/api-client/typed-words";
import type { MinutesItem, StructuredBlock, StructuredMinutes } from "../store/records/minutes";
import { fieldLines } from "./item-sections";
import type { Vocabulary } from "./vocabulary";

export type { StructuredBlock, StructuredMinutes };

/** Tells each item the section that it stands in. */
export const placeItems = (items: MinutesItem[], { sections }: StructuredMinutes): MinutesItem[] => {
  const places = new Map<string, string>();
  const place = (block: StructuredBlock, title: string): void => {
    if (block.kind === "item") places.set(block.document_key, title);
    if (block.kind === "table") for (const key of block.rows) places.set(key, title);
    if (block.kind === "group") for (const inner of block.blocks) place(inner, title);
  };
  for (const { title, blocks } of sections) for (const block of blocks) place(block, title);
  return items.map((item) => ({ ...item, source_section: places.get(item.document_key) ?? null }));
};

const cell = (text: string | null) =>
  escapeWords(text ?? "")
    .trim()
    .replace(/[ \t]*\n[ \t]*/g, "<br>")
    .replaceAll("|", "\\|");

/** The same minutes as text, for files, copies, search and whoever reads no structure. */
export const structuredMarkdown = (
  { title, metadata, sections }: StructuredMinutes,
  items: MinutesItem[],
  words: Vocabulary,
): string => {
  const itemOf = (key: string) => items.find((item) => item.document_key === key);

  const blockLines = (block: StructuredBlock, level: number): string[] => {
    switch (block.kind) {
      case "text":
        return [block.content];
      case "item": {
        const item = itemOf(block.document_key);
        if (!item) return [];
        return [`- ${escapeWords(item.title, true)}`, ...fieldLines(item, words)];
      }
      case "table": {
        const rows = block.rows.flatMap((key) => itemOf(key) ?? []);
        return [
          "",
          `| ${block.columns.map(({ label }) => cell(label)).join(" | ")} |`,
          `|${" --- |".repeat(block.columns.length)}`,
          ...rows.map((row) => `| ${block.columns.map(({ field }) => cell(row[field])).join(" | ")} |`),
          "",
        ];
      }
      case "group":
        return [
          `${"#".repeat(level)} ${escapeWords(block.title)}`,
          ...block.blocks.flatMap((inner) => blockLines(inner, level + 1)),
        ];
    }
  };

  return [
    `# ${escapeWords(title)}`,
    "",
    ...metadata.map(({ label, value }) => `- ${label}${words.colon}${escapeWords(value)}`),
    ...sections.flatMap((section) => [
      "",
      `## ${section.title}`,
      ...section.blocks.flatMap((block) => blockLines(block, 3)),
    ]),
  ]
    .join("\n")
    .replace(/\n{3,}/g, "\n\n")
    .concat("\n");
};
