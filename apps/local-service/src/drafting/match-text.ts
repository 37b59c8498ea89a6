/** Width, case and accents make no difference to people who search; the marks of Japanese syllables do. */
export const fold = (text: string): string =>
  text
    .normalize("NFKD")
    .replace(/[\u0300-\u036f]/g, "")
    .normalize("NFC")
    .toLowerCase();

/** The words of a query, in any order. */
export const searchWords = (query: string): string[] => fold(query).split(/\s+/).filter(Boolean);

export const matchesAll = (text: string, words: string[]): boolean => {
  const folded = fold(text);
  return words.every((word) => folded.includes(word));
};

/** Where the words stand in the text as written, ascending and apart. */
export function matchRanges(text: string, words: string[]): [number, number][] {
  // Folding can change the length of a character, so each folded unit remembers the character it came from.
  const origins: [from: number, to: number][] = [];
  let folded = "";
  let at = 0;
  for (const character of text) {
    const part = fold(character);
    for (let unit = 0; unit < part.length; unit += 1) origins.push([at, at + character.length]);
    folded += part;
    at += character.length;
  }

  const marked = new Set<number>();
  for (const word of words) {
    for (let from = folded.indexOf(word); from >= 0; from = folded.indexOf(word, from + word.length)) {
      const [start = 0] = origins[from] ?? [];
      const [, end = 0] = origins[from + word.length - 1] ?? [];
      for (let unit = start; unit < end; unit += 1) marked.add(unit);
    }
  }
  const ranges: [number, number][] = [];
  for (const unit of [...marked].sort((a, b) => a - b)) {
    const last = ranges.at(-1);
    if (last?.[1] === unit) last[1] = unit + 1;
    else ranges.push([unit, unit + 1]);
  }
  return ranges;
}
