import { marked, type Token, type Tokens } from "marked";
import { Fragment, type ReactNode } from "react";
import { ScrollRegion } from "../../ui";

export interface Citations {
  /** The number of a source, within the line that cites it */
  mark(number: number, line: string): ReactNode;
  /** Stands beneath the line. */
  below(line: string): ReactNode;
}

interface AnswerTextProps {
  markdown: string;
  /** The numbers that are sources; others in brackets belong to the text */
  numbers: ReadonlySet<number>;
  /** Without them no number is shown. */
  citations?: Citations;
}

/** Marks a source while the text is taken apart: "[1](…)" would be read as a link. */
const MARKED = /\uE000(\d+)\uE001/;
const BRACKETED = /[ \t]*\[(\d+)\]/g;

/** Without the numbers of its sources. */
export const withoutCitations = (text: string, numbers: ReadonlySet<number>): string =>
  text.replace(BRACKETED, (all, number) => (numbers.has(Number(number)) ? "" : all));

/** A paragraph taken apart at its line breaks */
function linesOf(tokens: readonly Token[]): Token[][] {
  const lines: Token[][] = [[]];
  for (const token of tokens) {
    if (token.type === "br") lines.push([]);
    else lines.at(-1)?.push(token);
  }
  return lines;
}

/** What the assistant wrote. Links and markup stay text: nobody has checked where they lead. */
export function AnswerText({ markdown, numbers, citations }: AnswerTextProps) {
  const text = citations
    ? markdown.replace(BRACKETED, (all, number) =>
        numbers.has(Number(number)) ? `\uE000${number}\uE001` : all,
      )
    : withoutCitations(markdown, numbers);

  // A word joiner keeps the number on the line of the words that it belongs to.
  const mark = (number: number, line: string): ReactNode => (
    <span className="before:content-['\2060']">{citations?.mark(number, line)}</span>
  );
  const cited = (words: string, line: string): ReactNode =>
    words
      .split(MARKED)
      // biome-ignore lint/suspicious/noArrayIndexKey: the text has no other order
      .map((part, at) => <Fragment key={at}>{at % 2 ? mark(Number(part), line) : part}</Fragment>);

  const inline = (tokens: readonly Token[], line: string): ReactNode =>
    tokens.map((token, at) => {
      const content = "tokens" in token && token.tokens ? inline(token.tokens, line) : null;
      const key = `${line}-${at}`;
      if (token.type === "strong") return <strong key={key}>{content}</strong>;
      if (token.type === "em") return <em key={key}>{content}</em>;
      if (token.type === "del") return <del key={key}>{content}</del>;
      if (token.type === "codespan") return <code key={key}>{token.text}</code>;
      if (token.type === "br") return <br key={key} />;
      return (
        <Fragment key={key}>{content ?? cited("text" in token ? token.text : token.raw, line)}</Fragment>
      );
    });

  const table = ({ header, rows }: Tokens.Table, line: string): ReactNode => (
    <ScrollRegion label={header.map((cell) => cell.text).join(" ")}>
      <table className="w-full text-left [&_td]:border-ink-200 [&_td]:border-t [&_td]:py-1.5 [&_td]:pr-3 [&_th]:pr-3 [&_th]:font-semibold">
        <tbody>
          {[header, ...rows].map((cells, row) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: see above
            <tr key={row}>
              {cells.map(({ tokens, header: isHead }, column) => {
                const Cell = isHead ? "th" : "td";
                // biome-ignore lint/suspicious/noArrayIndexKey: see above
                return <Cell key={column}>{inline(tokens, line)}</Cell>;
              })}
            </tr>
          ))}
        </tbody>
      </table>
    </ScrollRegion>
  );

  const list = ({ ordered, start, items }: Tokens.List, line: string): ReactNode => (
    <ul className="grid gap-1">
      {items.map((item, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: see above
        <li key={at} className="flex gap-2">
          <span className="flex-none text-ink-400">{ordered ? `${Number(start) + at}.` : "•"}</span>
          <div className="min-w-0 flex-1">{blocks(item.tokens, `${line}.${at}`)}</div>
        </li>
      ))}
    </ul>
  );

  const block = (token: Token, line: string): ReactNode => {
    if (token.type === "list") return list(token as Tokens.List, line);
    if (token.type === "blockquote") return blocks(token.tokens ?? [], line);
    if (token.type === "table") return table(token as Tokens.Table, line);
    if (token.type === "code") return <p className="whitespace-pre-wrap">{token.text}</p>;
    if (token.type === "heading")
      return <h4 className="font-semibold">{inline(token.tokens ?? [], line)}</h4>;
    return paragraph("tokens" in token && token.tokens ? token.tokens : [token], line);
  };

  /** Each of its lines has its own sources beneath it. */
  const paragraph = (tokens: readonly Token[], place: string): ReactNode => {
    const lines = linesOf(tokens);
    if (lines.length === 1) return <p>{inline(tokens, place)}</p>;
    return (
      <div className="*:[:not(p)]:my-2">
        {lines.map((words, at) => {
          const line = `${place}:${at}`;
          return (
            <Fragment key={line}>
              <p>{inline(words, line)}</p>
              {citations?.below(line)}
            </Fragment>
          );
        })}
      </div>
    );
  };

  const blocks = (tokens: readonly Token[], place: string): ReactNode =>
    tokens
      .filter(({ type }) => !["space", "hr", "def", "checkbox"].includes(type))
      .map((token, at) => {
        const line = `${place}.${at}`;
        return (
          <Fragment key={line}>
            {block(token, line)}
            {citations?.below(line)}
          </Fragment>
        );
      });

  return (
    <div className="text-pretty leading-talk *:not-first:mt-2 [&_p:has(>strong:only-child)+ul]:mt-0.5! [&_strong]:font-semibold">
      {blocks(marked.lexer(text, { gfm: true, breaks: true }), "")}
    </div>
  );
}
