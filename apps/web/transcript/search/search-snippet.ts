import { findMatchRanges } from "../sentence/find-match-ranges";

/** How much of a sentence is shown before what was found, and altogether */
const LEAD = 40;
const LENGTH = 140;

/** The part of a long sentence around the first place that was searched for. */
export function searchSnippet(text: string, query: string): string {
  const [match] = findMatchRanges(text, query);
  const start = beforeSplit(text, Math.max(0, (match?.[0] ?? 0) - LEAD));
  const end = beforeSplit(text, Math.min(text.length, Math.max(start + LENGTH, match?.[1] ?? 0)));
  return `${start > 0 ? "…" : ""}${text.slice(start, end)}${end < text.length ? "…" : ""}`;
}

/** A place to cut a text: where a character would be split, the one before it. */
export function beforeSplit(text: string, place: number): number {
  const isSplit = /^[\uD800-\uDBFF][\uDC00-\uDFFF]$/.test(text.slice(Math.max(0, place - 1), place + 1));
  return isSplit ? place - 1 : place;
}
