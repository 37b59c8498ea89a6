import { isItemType, sectionMeaning } from "@rurove/api-client/minutes-profiles";
import { escapeWords } from "@rurove/api-client/typed-words";
import { ITEM_TYPES, type ItemType } from "@rurove/desktop-contract/paths";
import { joinSections, type MarkdownSection, splitSections } from "./markdown-sections";
import { type MinutesItem, WRITTEN_FIELDS } from "./minutes-item";
import { markerOf, type SpokenLine } from "./spoken-line";
import type { Vocabulary } from "./vocabulary";

/** Tells readers of the text that the section below holds the items of no other kind. */
const OTHER_ITEMS = "<!-- other-items -->";

/** Its number goes when the minutes are passed on; the title then begins the line. */
const titleWords = (text: string) => escapeWords(text.replace(/\s*\n\s*/g, " ").trim(), true);

/** Two spaces end a line without ending what it belongs to; an empty line parts two paragraphs of it. */
const severalLines = (text: string, indent: string) =>
  text
    .trim()
    .split("\n")
    .map((line, index) => escapeWords(line.trim(), index > 0))
    .join(`  \n${indent}`)
    .replace(/(?: *\n *){2,}/g, `\n\n${indent}`);

/** What is known of an item, below its title */
export const fieldLines = (item: MinutesItem, words: Vocabulary): string[] =>
  WRITTEN_FIELDS.flatMap((field) => {
    const value = severalLines(item[field] ?? "", "    ");
    return value ? [`  - ${words.fields[field]}${words.colon}${value}`] : [];
  });

const itemLines = (item: MinutesItem, number: number, words: Vocabulary, spoken: Map<string, SpokenLine>) => {
  const evidence = item.evidence_segment_ids.flatMap((id) => {
    const line = spoken.get(id);
    if (!line) return [];
    const quote = words.quote(item.evidence_quotes[id] ?? line.quote);
    return [
      `  - ${words.evidence}${words.colon}${[markerOf(line), escapeWords(line.speaker + quote)].filter(Boolean).join(" ")}`,
    ];
  });
  return [`- No.${number}｜${titleWords(item.title)}`, ...fieldLines(item, words), ...evidence];
};

/**
 * Writes the items into the minutes' text, in place of whatever its item sections held: items are edited as records,
 * the text only repeats them. Kinds without a section of their own get one when there is something to put in.
 */
export const writeItemSections = (
  markdown: string,
  items: MinutesItem[],
  words: Vocabulary,
  spoken: Map<string, SpokenLine>,
): string => {
  const { head, sections } = splitSections(markdown.replaceAll(OTHER_ITEMS, ""));
  const typeOf = ({ title }: MarkdownSection): ItemType | null => {
    const meaning = sectionMeaning(title);
    return isItemType(meaning) ? meaning : null;
  };
  const present = sections.map(typeOf).filter((type) => type !== null);
  const missing = ITEM_TYPES.filter(
    (type) => !present.includes(type) && items.some((item) => item.type === type),
  );

  const write = (type: ItemType): MarkdownSection => {
    const own = items.filter((item) => item.type === type);
    const lines = own.flatMap((item, index) => itemLines(item, index + 1, words, spoken));
    return { title: words.types[type], body: lines.join("\n") || `- ${words.none}` };
  };
  const written = [...new Set([...present, ...missing])].map(write);

  const firstItems = sections.findIndex((section) => typeOf(section) !== null);
  const agenda = sections.findIndex(({ title }) => sectionMeaning(title) === "agenda");
  const place = firstItems >= 0 ? firstItems : agenda >= 0 ? agenda + 1 : sections.length;
  const rest = sections.filter((section) => typeOf(section) === null);
  const before = sections.slice(0, place).filter((section) => typeOf(section) === null).length;

  return joinSections({
    head,
    sections: [...rest.slice(0, before), ...written, ...rest.slice(before)],
  }).replace(`\n## ${words.types.other}\n`, `\n${OTHER_ITEMS}\n## ${words.types.other}\n`);
};
