import { isItemType, type SectionMeaning, sectionMeaning } from "@rurove/api-client/minutes-profiles";
import { escapeWords, unescapeWords } from "@rurove/api-client/typed-words";

export const BODY_LINE_KINDS = [
  "title",
  "section",
  "heading",
  "bullet",
  "paragraph",
  "table",
  "blank",
  /** Notes to the software, and the item sections, which repeat the items */
  "kept",
] as const;

/** One line of the minutes' text: what stays as it is, and the words between, which people read and correct. */
export interface BodyLine {
  /** Stays the same while the text is edited. */
  key: number;
  kind: (typeof BODY_LINE_KINDS)[number];
  before: string;
  text: string;
  after: string;
  /** How the text stands in the Markdown, where it would be written in another way today */
  written?: string;
}

export interface BodySection {
  key: number;
  title: string;
  meaning: SectionMeaning | null;
  lines: readonly BodyLine[];
}

/** "#12 is closed" is none. */
const HEADING = /^(#{1,6}(?:[ \t]+|$))(.*?)([ \t]*)$/;
const LIST_MARK = /^\s*(?:[-*+]|\d+\.)[ \t]+/;
const LABEL = /^[^：:[\]]{1,40}[：:]\s*/;
/** Where the words were taken from: a time or a line, and the ids of what was said. */
const SOURCE = /\s*(?:\[(?:\d{1,2}:\d{2}:\d{2}|L\d+)\])?\s*(?:<!--\s*source:[^>]*-->)?\s*$/;

export function readMinutesBody(markdown: string): BodyLine[] {
  let meaning: SectionMeaning | null = null;
  return markdown.split(/\r?\n/).map((raw, key) => {
    const line = (kind: BodyLine["kind"], before = "", after = ""): BodyLine => ({
      key,
      kind,
      before,
      text: raw.slice(before.length, raw.length - after.length),
      after,
    });
    const withWords = (found: BodyLine): BodyLine => {
      const words = { ...found, text: unescapeWords(found.text) };
      return writeWords(words) === found.text ? words : { ...words, written: found.text };
    };
    const [, marks = "", , end] = HEADING.exec(raw) ?? [];
    const level = marks.trim().length;
    if (level === 2) meaning = sectionMeaning(raw.slice(marks.length));
    if (level)
      return withWords(line(level === 1 ? "title" : level === 2 ? "section" : "heading", marks, end));
    if (isItemType(meaning) || /^\s*<!--.*-->\s*$/.test(raw)) return line("kept");
    if (raw.trim() === "") return line("blank");
    if (raw.trimStart().startsWith("|")) return line("table");

    const [mark = ""] = LIST_MARK.exec(raw) ?? [];
    // What a fact is called stays; it is its value that gets corrected.
    const [label = ""] = meaning === "information" ? (LABEL.exec(raw.slice(mark.length)) ?? []) : [];
    const before = mark + label;
    const [after = ""] = SOURCE.exec(raw.slice(before.length)) ?? [];
    return withWords(line(mark ? "bullet" : "paragraph", before, after));
  });
}

/** Typed words never become structure: they could be taken for items and replaced, or read as another list. */
const writeWords = ({ before, text }: BodyLine): string => escapeWords(text, !/[：:]\s*$/.test(before));

export const writeMinutesBody = (lines: readonly BodyLine[]): string => lines.map(rawLine).join("\n");

/** A line break in the words makes another line of the same kind; what follows it takes no source along. */
export function changeLine(lines: readonly BodyLine[], key: number, text: string): BodyLine[] {
  const [first = "", ...rest] = text.split(/\r?\n/);
  const next = Math.max(...lines.map((line) => line.key)) + 1;
  return lines.flatMap((line) => {
    if (line.key !== key) return line;
    const before = LIST_MARK.exec(line.before)?.[0] ?? "";
    return [
      { ...line, text: first },
      ...rest.map((words, index) => ({ ...line, key: next + index, before, text: words, after: "" })),
    ];
  });
}

function rawLine(line: BodyLine): string {
  const { kind, before, text, after, written } = line;
  const isTyped = kind !== "kept" && kind !== "blank" && kind !== "table";
  const isUntouched = written !== undefined && unescapeWords(written) === text;
  return `${before}${isUntouched ? written : isTyped ? writeWords(line) : text}${after}`;
}

export function sectionsOf(lines: readonly BodyLine[]): {
  head: readonly BodyLine[];
  sections: readonly BodySection[];
} {
  const starts = lines.flatMap(({ kind }, index) => (kind === "section" ? index : []));
  return {
    head: lines.slice(0, starts[0]),
    sections: starts.map((start, index) => {
      const { key, text } = lines[start] as BodyLine;
      return {
        key,
        title: text.trim(),
        meaning: sectionMeaning(text),
        lines: lines.slice(start + 1, starts[index + 1]),
      };
    }),
  };
}

/** The ids of the statements that a line was written from. */
export const sourceIdsOf = ({ after }: BodyLine): string[] =>
  /<!--\s*source:([^>]*?)-->/
    .exec(after)?.[1]
    ?.split(/[\s,]+/)
    .filter(Boolean) ?? [];

/** The second at the end of a line that names no statements. */
export function sourceSecondOf({ after }: BodyLine): number | null {
  const [, hours, minutes, seconds] = /\[(\d{1,2}):(\d{2}):(\d{2})\]/.exec(after) ?? [];
  return hours === undefined ? null : Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds);
}

/** "日時：" before a value, without the mark of the list */
export const labelOf = ({ before }: BodyLine): string =>
  before.replace(LIST_MARK, "").replace(/[：:]\s*$/, "");

export const isIndented = ({ before }: BodyLine): boolean => /^\s+/.test(before);

export const orderNumberOf = ({ before }: BodyLine): string | null => /\d+\./.exec(before)?.[0] ?? null;
