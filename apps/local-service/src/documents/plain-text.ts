import type { Vocabulary } from "../drafting/vocabulary";
import { type DocumentBlock, type DocumentTable, documentBlocks } from "./document-blocks";

/** Where nothing but the characters arrives: a page, a note or a post. */
export const plainText = (markdown: string, words: Vocabulary): string => {
  const [bullet, indent] = words.locale === "ja" ? ["・", "　"] : ["- ", "  "];
  const below = (text: string, depth = 1) => text.replace(/\n(?=.)/g, `\n${indent.repeat(depth)}`);

  /** What an entry is about, short facts behind it, and what was written about it below. */
  const entry = (labels: string[], [about = "", ...values]: string[]): string => {
    const known = values.flatMap((value, index) =>
      value ? [{ label: labels[index + 1] ?? "", value }] : [],
    );
    const isLong = ({ label, value }: (typeof known)[number]) =>
      label === words.fields.detail || value.includes("\n");
    const facts = known
      .filter((fact) => !isLong(fact))
      .map(({ label, value }) => label + words.colon + value);
    const aside = facts.length > 0 ? words.aside(facts.join(words.listSeparator)) : "";
    const texts = known.filter(isLong).map(({ value }) => value);
    return below([bullet + (about || "–") + aside, ...texts].join("\n"));
  };

  const table = ({ head, rows }: DocumentTable): string =>
    rows.map((cells) => (head ? entry(head, cells) : below(cells.join(words.colon)))).join("\n");

  const block = (one: DocumentBlock): string => {
    switch (one.kind) {
      case "heading":
        return one.level === 1 ? one.text : `\n${one.level > 2 ? "◆ " : ""}${one.text}`;
      case "paragraph":
        return one.text;
      case "bullet":
        return indent.repeat(one.depth) + bullet + below(one.text, one.depth + 1);
      case "table":
        return table(one);
    }
  };
  return documentBlocks(markdown).map(block).join("\n").trim();
};
