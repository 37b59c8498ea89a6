import { evenLetters } from "../../lib/search-key";

type Ranges = readonly (readonly [start: number, end: number])[];

const segmenter = new Intl.Segmenter();
/** Letters with the marks that belong to them: 「ﾊﾞ」 is two characters, and ế may be three. */
const wholeLetters = (text: string): string[] =>
  Array.from(segmenter.segment(text), ({ segment }) => segment);

/** Some letters grow or shrink when they are made even, so places in the even text are led back to whole parts. */
function findRanges(
  text: string,
  query: string,
  even: (text: string) => string,
  partsOf: (text: string) => Iterable<string>,
): Ranges {
  const needle = even(query.trim());
  if (needle === "" || !even(text).includes(needle)) return [];

  let haystack = "";
  const starts: number[] = [];
  const ends: number[] = [];
  let offset = 0;
  for (const part of partsOf(text)) {
    const end = offset + part.length;
    const letters = even(part);
    haystack += letters;
    for (let unit = 0; unit < letters.length; unit++) {
      starts.push(offset);
      ends.push(end);
    }
    offset = end;
  }

  const ranges: [number, number][] = [];
  for (let at = haystack.indexOf(needle); at >= 0; at = haystack.indexOf(needle, at + needle.length)) {
    const start = starts[at] as number;
    const previousEnd = ranges.at(-1)?.[1] ?? 0;
    if (start >= previousEnd) ranges.push([start, ends[at + needle.length - 1] as number]);
  }
  return ranges;
}

/** Where a text holds what is searched for, whatever the case and the width. */
export const findMatchRanges = (text: string, query: string): Ranges =>
  findRanges(text, query, evenLetters, wholeLetters);

/** Where another word can take its place: the service, which puts it there, knows only the width that was typed. */
export const findReplaceable = (text: string, query: string): Ranges =>
  findRanges(
    text,
    query,
    (letters) => letters.toLowerCase(),
    (characters) => characters,
  );

/** The text with another word in place of each match. */
export function replaceMatches(text: string, query: string, replacement: string): string {
  const ranges = findReplaceable(text, query);
  const between = ranges.map(([start], index) => text.slice(ranges[index - 1]?.[1] ?? 0, start));
  return [...between, text.slice(ranges.at(-1)?.[1] ?? 0)].join(replacement);
}
