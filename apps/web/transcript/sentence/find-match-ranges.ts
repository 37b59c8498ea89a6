/**
 * Where a text holds what is searched for, whatever the case. Some letters grow when they are lower-cased, so places in
 * the lower-cased text are led back to whole characters.
 */
export function findMatchRanges(
  text: string,
  query: string,
): readonly (readonly [start: number, end: number])[] {
  const needle = query.trim().toLowerCase();
  const haystack = text.toLowerCase();
  if (needle === "" || !haystack.includes(needle)) return [];

  const starts: number[] = [];
  const ends: number[] = [];
  let offset = 0;
  for (const character of text) {
    const end = offset + character.length;
    for (let unit = 0; unit < character.toLowerCase().length; unit++) {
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

/** The text with another word in place of each match. */
export function replaceMatches(text: string, query: string, replacement: string): string {
  const ranges = findMatchRanges(text, query);
  const between = ranges.map(([start], index) => text.slice(ranges[index - 1]?.[1] ?? 0, start));
  return [...between, text.slice(ranges.at(-1)?.[1] ?? 0)].join(replacement);
}
