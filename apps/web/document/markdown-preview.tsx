import { unescapeWords } from "@rurove/api-client/typed-words";
import { clsx } from "clsx";
import type { ReactNode } from "react";
import { isDashRow, MarkdownTable } from "./markdown-table";
import { EVIDENCE_LINE } from "./vocabulary";

interface MarkdownPreviewProps {
  content: string;
  hideEvidenceFields?: boolean;
}

/** Notes to the software: where a line comes from, whose items follow, which layout it has. */
const NOTES = /\s*<!--\s*(?:source:[^>]*|other-items|meeting-template:flexible-v1)\s*-->/g;
const HEADING_LOOKS = ["text-lg", "mt-5 text-md", "mt-3"];

/** Any Markdown of minutes and templates, to read only. */
export function MarkdownPreview({ content, hideEvidenceFields = true }: MarkdownPreviewProps) {
  const lines = content
    .replace(NOTES, "")
    .split(/\r?\n/)
    .filter((line) => line.trim() !== "" && !(hideEvidenceFields && EVIDENCE_LINE.test(line)));
  const blocks: ReactNode[] = [];
  for (let at = 0; at < lines.length; at++) {
    const line = lines[at] as string;
    if (line.startsWith("|") && isDashRow(lines[at + 1] ?? "")) {
      const end = lines.findIndex((row, index) => index > at && !row.startsWith("|"));
      const rows = lines.slice(at, end < 0 ? undefined : end);
      blocks.push(<MarkdownTable key={at} rows={rows} />);
      at += rows.length - 1;
    } else blocks.push(<PreviewLine key={at} line={line} />);
  }
  return <div className="leading-prose">{blocks}</div>;
}

function PreviewLine({ line }: { line: string }) {
  const [, marks, title] = /^(#{1,6})\s+(.*)$/.exec(line) ?? [];
  const [, space, mark, item] = /^(\s*)([-*+]|\d+\.)\s+(.*)$/.exec(line) ?? [];
  if (marks) {
    const Heading = `h${marks.length}` as "h1";
    return (
      <Heading className={clsx("mb-1 font-semibold", HEADING_LOOKS[Math.min(marks.length, 3) - 1])}>
        {withoutBold(title)}
      </Heading>
    );
  }
  if (!mark) return <p>{withoutBold(line)}</p>;
  return (
    <div className={clsx("flex gap-2", space && "ml-5")}>
      <span className="text-ink-400">{/\d/.test(mark) ? mark : "•"}</span>
      <span className="min-w-0 flex-1">{withoutBold(item)}</span>
    </div>
  );
}

const withoutBold = (text = ""): string => unescapeWords(text.replace(/\*\*(.+?)\*\*/g, "$1"));
