import type { AppLocale } from "../../lib/locales";
import { normalizeWithOffsets, type SourceRange } from "./normalize-search-text";

/** In UTF-16 code units, as texts are cut. */
const LEAD = 35;
const LENGTH = 160;

/** A surrogate pair is never cut in two. */
const wholeLetterAt = (text: string, index: number): number =>
  /[\udc00-\udfff]/.test(text.charAt(index)) ? index - 1 : index;

/** The part of a text around the first word that was looked for, with the places to be marked in it. */
export function helpSearchSnippet(
  text: string,
  terms: readonly string[],
  locale: AppLocale,
): { snippet: string; marks: SourceRange[] } {
  const found = mergeRanges(placesOf(terms, text, locale));
  const start = wholeLetterAt(text, Math.max(0, (found[0]?.[0] ?? 0) - LEAD));
  const end = wholeLetterAt(text, Math.min(text.length, start + LENGTH));
  const lead = start > 0 ? "…" : "";
  const shift = lead.length - start;
  return {
    snippet: `${lead}${text.slice(start, end)}${end < text.length ? "…" : ""}`,
    marks: found
      .filter(([from, to]) => from >= start && to <= end)
      .map(([from, to]) => [from + shift, to + shift]),
  };
}

function placesOf(terms: readonly string[], text: string, locale: AppLocale): SourceRange[] {
  const { normalized, offsets } = normalizeWithOffsets(text, locale);
  const places: SourceRange[] = [];
  for (const term of new Set(terms)) {
    if (!term) continue;
    for (let at = normalized.indexOf(term); at >= 0; at = normalized.indexOf(term, at + term.length)) {
      const first = offsets[at];
      const last = offsets[at + term.length - 1];
      if (first && last) places.push([first[0], last[1]]);
    }
  }
  return places;
}

function mergeRanges(ranges: SourceRange[]): SourceRange[] {
  const merged: SourceRange[] = [];
  for (const [start, end] of ranges.sort((a, b) => a[0] - b[0] || b[1] - a[1])) {
    const before = merged.at(-1);
    if (before && start <= before[1]) before[1] = Math.max(before[1], end);
    else merged.push([start, end]);
  }
  return merged;
}
