import { TEMPLATE_LAYOUT_LIMITS } from "@rurove/api-client/resources/templates";
import { layoutContent, type TemplateLayout } from "../../drafting/template-layout";

const MARKED_HEADING = /^(?:#{1,6}\s+|[■●◆▼□◇]\s*|【)(.+?)】?$/u;
const NUMBERED_HEADING = /^(?:\d+[.)．、]|第\d+[章項])\s*(\S.{0,29})$/u;
const TABLE_ROW = /^\|(.+)\|$/;
const LONGEST_PLAIN_HEADING = 16;

const clean = (text: string): string =>
  text
    .replace(/[<>|]/g, " ")
    .trim()
    .slice(0, 200)
    .replace(/[\uD800-\uDBFF]$/, "")
    .trim();

/** A heading is marked, numbered, or a short line without an end that longer ones follow. */
const headingOf = (line: string, next: string | undefined): string | null => {
  const marked = MARKED_HEADING.exec(line) ?? NUMBERED_HEADING.exec(line);
  if (marked?.[1]) return clean(marked[1]);
  const isPlain = line.length <= LONGEST_PLAIN_HEADING && !/^[-*・|]|[。、.:：,]/u.test(line);
  return isPlain && next !== undefined && next.length > line.length ? clean(line) : null;
};

const columnsOf = (row: string): string[] => row.split("|").map(clean).filter(Boolean).slice(0, 20);

const FACT = /^[・\-*\s|]*([^:：。、|]{1,20})[:：|]/u;
const FACTS_HEADING = /^(会議情報|会議概要|開催概要|meeting (information|details)|thông tin cuộc họp)$/i;
const FACT_KINDS = [
  ["date_time", /日時|開催日|日付|date|time|ngày|thời gian/i],
  ["meeting_name", /会議名|件名|^meeting( name)?$|subject|cuộc họp/i],
  ["participants", /出席|参加|participants|attendees|tham (dự|gia)/i],
] as const;

/** What stands above the first topic, such as "Place: room 3". */
function factsOf(lines: readonly string[]): TemplateLayout["metadata"] {
  const labels = new Set(lines.map((line) => clean(FACT.exec(line)?.[1] ?? "")).filter(Boolean));
  return [...labels].slice(0, 20).map((label) => ({
    label,
    kind: FACT_KINDS.find(([, pattern]) => pattern.test(label))?.[0] ?? "custom",
  }));
}

/** The layout of minutes that somebody wrote by hand, to be filled anew for every meeting. */
export function templateFromNotes(lines: string[]): string {
  const isJapanese = /[\u3040-\u30ff]/.test(lines.join(""));
  const [first = "", ...rest] = lines;
  const sections: TemplateLayout["sections"] = [];
  const head: string[] = [];
  rest.forEach((line, index) => {
    const title = headingOf(line, rest[index + 1]);
    const columns = columnsOf(TABLE_ROW.exec(line)?.[1] ?? "");
    const blocks = sections.at(-1)?.blocks;
    if (!blocks && title && FACTS_HEADING.test(title)) return;
    if (title && sections.length < TEMPLATE_LAYOUT_LIMITS.sections) sections.push({ title, blocks: [] });
    else if (!blocks) head.push(line);
    else if (columns.length > 0 && blocks.at(-1)?.kind !== "table") blocks.push({ kind: "table", columns });
  });
  for (const { blocks } of sections) if (blocks.length === 0) blocks.push({ kind: "bullets" });
  const whole = { title: isJapanese ? "内容" : "Notes", blocks: [{ kind: "bullets" as const }] };

  const facts = factsOf(head);
  return layoutContent({
    version: 2,
    title: clean(headingOf(first, undefined) ?? first) || (isJapanese ? "議事録" : "Minutes"),
    metadata:
      facts.length > 0
        ? facts
        : [
            { label: isJapanese ? "開催日時" : "Date", kind: "date_time" },
            { label: isJapanese ? "会議名" : "Meeting", kind: "meeting_name" },
            { label: isJapanese ? "参加者" : "Participants", kind: "participants" },
          ],
    sections: sections.length > 0 ? sections : [whole],
  });
}
