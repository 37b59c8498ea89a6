import { unescapeWords } from "@rurove/api-client/typed-words";
import { cellsOf } from "../markdown-cells";
import { plainStyleOf } from "./plain-style";

/** What minutes consist of when they are passed on. */
type CopyBlock =
  | { kind: "heading"; level: number; text: string }
  | { kind: "bullet"; depth: number; text: string }
  | { kind: "paragraph"; text: string }
  | { kind: "table"; rows: string[][] };

const HEADING = /^(#{1,6})\s+(.*)$/;
const BULLET = /^(\s*)(?:[-*+]|\d+\.)\s+(.*)$/;
const TABLE_RULE = /^\|?(?:\s*:?-+:?\s*\|)*\s*:?-+:?\s*\|?\s*$/;
const INDENT_WIDTH = 2;

/** The service writes plain Markdown: headings, lists, tables and lines. */
function readCopyBlocks(markdown: string): CopyBlock[] {
  const blocks: CopyBlock[] = [];
  let isApart = false;
  for (const raw of markdown.split(/\r?\n/)) {
    const line = raw.replace(/\*\*(.+?)\*\*/g, "$1").trimEnd();
    const last = blocks.at(-1);
    const [, marks, title] = HEADING.exec(line) ?? [];
    const [, indent, entry] = BULLET.exec(line) ?? [];
    const gap = isApart ? "\n\n" : "\n";
    isApart = line === "";
    if (isApart) continue;
    // Typed lines of one detail
    if (/^\s/.test(line) && entry === undefined && last?.kind === "bullet") {
      last.text += gap + unescapeWords(line.trim());
      continue;
    }
    if (marks) blocks.push({ kind: "heading", level: marks.length, text: unescapeWords(title ?? "") });
    else if (entry !== undefined)
      blocks.push({
        kind: "bullet",
        depth: Math.floor((indent ?? "").length / INDENT_WIDTH),
        text: unescapeWords(entry),
      });
    else if (!line.startsWith("|")) blocks.push({ kind: "paragraph", text: unescapeWords(line) });
    else if (last?.kind !== "table") blocks.push({ kind: "table", rows: [cellsOf(line)] });
    else if (!TABLE_RULE.test(line)) last.rows.push(cellsOf(line));
  }
  return blocks;
}

/** For mail and chat */
export function plainCopy(markdown: string, language: string): string {
  const { section, topic, bullet, indent } = plainStyleOf(language);
  const line = (block: CopyBlock, index: number): string => {
    switch (block.kind) {
      case "heading":
        // The first says what it is; an empty line parts the others from what stands above.
        if (block.level === 1) return block.text;
        return (index > 0 ? "\n" : "") + (block.level === 2 ? section : topic)(block.text);
      case "bullet":
        return `${block.depth > 0 ? indent.repeat(block.depth) : bullet}${block.text}`.replace(
          /\n(?=.)/g,
          `\n${indent.repeat(block.depth + 1)}`,
        );
      case "table":
        return block.rows.map((cells) => cells.join(" / ").replaceAll("\n", " ")).join("\n");
      case "paragraph":
        return block.text;
    }
  };
  return readCopyBlocks(markdown).map(line).join("\n");
}

const escapeHtml = (text: string): string =>
  text
    .replaceAll("&", "&amp;")
    .replaceAll("<", "&lt;")
    .replaceAll(">", "&gt;")
    .replaceAll('"', "&quot;")
    .replaceAll("\n", "<br>");

/** For programs that write documents; they bring their own looks. */
export function richCopy(markdown: string): string {
  let html = "";
  let depth = 0;
  const listTo = (wanted: number) => {
    // A list below an entry stands inside of it.
    for (; depth < wanted; depth += 1) html = `${depth > 0 ? html.replace(/<\/li>$/, "") : html}<ul>`;
    for (; depth > wanted; depth -= 1) html += depth > 1 ? "</ul></li>" : "</ul>";
  };
  for (const block of readCopyBlocks(markdown)) {
    listTo(block.kind === "bullet" ? block.depth + 1 : 0);
    if (block.kind === "bullet") html += `<li>${escapeHtml(block.text)}</li>`;
    else if (block.kind === "paragraph") html += `<p>${escapeHtml(block.text)}</p>`;
    else if (block.kind === "table") html += tableHtml(block.rows);
    else {
      const tag = `h${Math.min(block.level, 3)}`;
      html += `<${tag}>${escapeHtml(block.text)}</${tag}>`;
    }
  }
  listTo(0);
  return html;
}

const tableHtml = ([head = [], ...rows]: string[][]): string => {
  const row = (cells: string[], tag: string) =>
    `<tr>${cells.map((cell) => `<${tag}>${escapeHtml(cell)}</${tag}>`).join("")}</tr>`;
  return `<table>${row(head, "th")}${rows.map((cells) => row(cells, "td")).join("")}</table>`;
};
