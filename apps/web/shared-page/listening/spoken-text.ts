/** Texts are compared by their letters alone: drafts and finals set their spaces differently. */
export const withoutSpaces = (text: string): string => text.replace(/\s+/g, "");

/** How much of a known text must come again to count as the same. */
const LIKENESS = 0.7;

/**
 * How far the beginning of a text repeats a known one that may have been worded a little differently; null where it says
 * something else.
 */
export function repeatedLength(known: string, text: string): number | null {
  if (known === "") return 0;
  const window = text.slice(0, Math.ceil(1.5 * known.length) + 4);
  // The longest common subsequence of what is known so far and each beginning of the window
  let common = new Uint16Array(window.length + 1);
  for (const letter of known.split("")) {
    const next = new Uint16Array(window.length + 1);
    for (let end = 1; end <= window.length; end++)
      next[end] =
        window[end - 1] === letter
          ? (common[end - 1] ?? 0) + 1
          : Math.max(common[end] ?? 0, next[end - 1] ?? 0);
    common = next;
  }
  const most = common.at(-1) ?? 0;
  return most < LIKENESS * known.length ? null : common.indexOf(most);
}

/** How many letters each clause of a text ends after. */
export function clauseEnds(text: string): number[] {
  const ends: number[] = [];
  let letters = 0;
  for (const [at, letter] of text.split("").entries()) {
    if (/\s/.test(letter)) continue;
    letters += 1;
    // "3.5" goes on.
    const isBeforeSpace = /^\s?$/.test(text.charAt(at + 1));
    if (/[、。，．！？；：]/.test(letter) || (isBeforeSpace && /[,.;:!?]/.test(letter))) ends.push(letters);
  }
  return ends;
}

interface Stretch {
  /** Counted in letters */
  from: number;
  to: number;
  /** The first word may have been read in part, and is left out then. */
  skipsBrokenWord: boolean;
}

/** What is to be said of a stretch of a text; null where there are no words in it. */
export function wordsIn(text: string, { from, to, skipsBrokenWord }: Stretch): string | null {
  const places = [...text.matchAll(/\S/g)].map(({ index }) => index);
  const last = places[Math.min(to, places.length) - 1];
  let start = places[from];
  if (start === undefined || last === undefined || from >= to) return null;
  const isBroken = skipsBrokenWord && start > 0 && !/\s/.test(text.charAt(start - 1)) && /\s/.test(text);
  if (isBroken) start += text.slice(start).search(/\s|$/);
  const words = text
    .slice(start, last + 1)
    .replace(/^[\p{P}\s]+/u, "")
    .trim();
  return /[\p{L}\p{N}]/u.test(words) ? words : null;
}
