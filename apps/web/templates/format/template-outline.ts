import { hasFlexibleTemplateMarker } from "./flexible-template";

type OutlineSectionKind = "info" | "items" | "agenda" | "discussion" | "free";

export interface OutlineLine {
  /** Lives in memory only */
  id: string;
  /** As it stands in the text, without its line feed */
  raw: string;
  /** An "ai" line is written by the AI, of a "pair" even its name. */
  kind: "literal" | "blank" | "ai" | "pair";
  prefix: string;
  label: string;
  separator: string;
  hint: string;
  lead: string;
  suffix: string;
  /** Left out when the outline is written */
  deleted?: boolean;
}

export interface OutlineSection {
  id: string;
  title: string;
  heading: string;
  kind: OutlineSectionKind;
  /** The first is what follows the heading on its own line: nothing. */
  lines: OutlineLine[];
  deleted?: boolean;
}

export interface TemplateOutline {
  preamble: string;
  sections: OutlineSection[];
  /** No title has a fixed meaning. */
  flexible: boolean;
}

/** The service finds these sections by their titles, in every language of the interface. */
const SECTION_KINDS: ReadonlyMap<string, OutlineSectionKind> = new Map([
  ["会議情報", "info"],
  ...[
    "決定事項",
    "変更・追加要望",
    "タスク",
    "保留・確認事項",
    "リスク・課題",
    "要件",
    "変更要求",
    "未確認事項",
    "リスク",
  ].map((title) => [title, "items"] as const),
  ["本日の議題", "agenda"],
  ["討議内容", "discussion"],
]);

/** No section of the member's own may take one of them. */
export const FIXED_SECTION_TITLES: ReadonlySet<string> = new Set(
  [...SECTION_KINDS].flatMap(([title, kind]) => (kind === "info" || kind === "items" ? title : [])),
);

/** A carriage return at its end belongs to the line. */
const HEADING = /(?<![^\n])##(?!#)[^\n]*/g;
const PAIR = /^(\s*(?:[-*+]|\d+\.)\s+)〈([^〉]*)〉([：:]\s*)〈([^〉]*)〉(\s*)$/;
const AI = /^(\s*(?:[-*+]|\d+\.)\s+)(?:([^〈〉]*)([：:]\s*))?〈([^〉]*)〉(\s*)$/;

let lastOutlineId = 0;
export const nextOutlineId = (): string => `outline-${++lastOutlineId}`;

export function parseOutlineLine(raw: string): OutlineLine {
  const line = { id: nextOutlineId(), raw, prefix: "", label: "", lead: "", hint: "", suffix: "" };
  if (raw.trim() === "") return { ...line, kind: "blank", separator: "：" };
  const pair = PAIR.exec(raw);
  if (pair) {
    const [, prefix = "", lead = "", separator = "", hint = "", suffix = ""] = pair;
    return { ...line, kind: "pair", prefix, lead, separator, hint, suffix };
  }
  const ai = AI.exec(raw);
  if (!ai) return { ...line, kind: "literal", separator: "：" };
  const [, prefix = "", label = "", separator = "：", hint = "", suffix = ""] = ai;
  return { ...line, kind: "ai", prefix, label, separator, hint, suffix };
}

export function parseTemplateOutline(text: string): TemplateOutline {
  const flexible = hasFlexibleTemplateMarker(text);
  const headings = [...text.matchAll(HEADING)];
  return {
    preamble: text.slice(0, headings[0]?.index),
    sections: headings.map(({ 0: heading, index }, place) => {
      const title = heading.slice(2).trim();
      return {
        id: nextOutlineId(),
        title,
        heading,
        kind: (!flexible && SECTION_KINDS.get(title)) || "free",
        lines: text
          .slice(index + heading.length, headings[place + 1]?.index)
          .split("\n")
          .map(parseOutlineLine),
      };
    }),
    flexible,
  };
}

/** Gives what was neither edited nor moved back as it was read, to the character. */
export const serializeOutline = ({ preamble, sections }: TemplateOutline): string =>
  sections
    .filter(({ deleted }) => !deleted)
    .reduce((text, { heading, lines }) => {
      const gap = text === "" || text.endsWith("\n") ? "" : "\n\n";
      const body = lines.filter(({ deleted }) => !deleted).map(({ raw }) => raw);
      return text + gap + heading + body.join("\n");
    }, preamble);
