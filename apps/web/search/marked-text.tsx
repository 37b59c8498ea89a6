import { Fragment } from "react";
import { spokenLanguage } from "../lib/spoken-language";
import type { MarkedText as Marked } from "./split-title";

/** What was found, with the words that it was found by; marks may overlap. */
export function MarkedText({ text, marks }: Marked) {
  let at = 0;
  const pieces = marks.flatMap(([start, end]) => {
    const from = Math.max(start, at);
    if (end <= from) return [];
    const before = text.slice(at, from);
    at = end;
    return [
      <Fragment key={from}>
        {before}
        <mark data-hit="">{text.slice(from, end)}</mark>
      </Fragment>,
    ];
  });
  return (
    <span lang={spokenLanguage(text)}>
      {pieces}
      {text.slice(at)}
    </span>
  );
}
