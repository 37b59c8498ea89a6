import { Fragment, type ReactNode } from "react";
import { findMatchRanges } from "./find-match-ranges";

interface HighlightedTextProps {
  text: string;
  query: string;
  /** The search stands at this text. */
  isTarget?: boolean;
  /** Stands before the first character and never on another line than it */
  prefix?: ReactNode;
}

export function HighlightedText({ text, query, isTarget = false, prefix }: HighlightedTextProps) {
  const ranges = findMatchRanges(text, query);
  const highlighted = (from: number, to: number): ReactNode => {
    const hits = ranges.filter(([start, end]) => start < to && end > from);
    let at = from;
    return (
      <>
        {hits.map(([start, end]) => {
          const before = text.slice(at, start);
          const hit = text.slice(Math.max(start, from), Math.min(end, to));
          at = end;
          return (
            <Fragment key={start}>
              {before}
              <mark data-hit={isTarget ? "now" : ""}>{hit}</mark>
            </Fragment>
          );
        })}
        {text.slice(at, to)}
      </>
    );
  };
  if (!prefix || !text) return ranges.length ? highlighted(0, text.length) : text;
  const [{ length } = ""] = text;
  return (
    <>
      <span className="whitespace-nowrap">
        {prefix}
        {highlighted(0, length)}
      </span>
      {highlighted(length, text.length)}
    </>
  );
}
