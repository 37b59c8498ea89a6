/** Every mark that Markdown knows may stand behind a backslash, and is then a character like any other. */
const ESCAPED = /\\([!-/:-@[-`{-~])/g;

/** What makes a line something else than words: a list, a heading, a quotation, a table, a rule. */
const FIRST_MARK = /^(\s*)(?:(\d+)(?=[.)](?:\s|$))|(?=[-+*](?:\s|$)|#{1,6}(?:\s|$)|[>|]|([-=*_])\3*\s*$))/;
/** Minutes say so where a line comes from. */
const PLACE_AT_END = /(\[(?:\d{1,2}:\d{2}:\d{2}|L\d+))\](?=\s*$)/;

/**
 * Words that somebody has typed, as Markdown that says the same. `isLine` for what stands at the beginning of a line or
 * of a list's entry. Bold stays: it is how minutes emphasise.
 */
export function escapeWords(words: string, isLine = false): string {
  /** One alone means nothing. */
  const escapePair = (mark: string) => (words.indexOf(mark) === words.lastIndexOf(mark) ? mark : `\\${mark}`);
  const inner = words
    .replace(/\\(?=[!-/:-@[-`{-~])/g, "\\\\")
    .replace(/(?<!\*)\*(?!\*)|[`~]/g, escapePair)
    .replace(/(?<![\p{L}\p{N}_])_(?=\S)|<(?=[a-z/!?])/giu, "\\$&")
    .replaceAll("](", "]\\(")
    .replace(PLACE_AT_END, "$1\\]");
  return isLine ? inner.replace(FIRST_MARK, "$1$2\\") : inner;
}

export const unescapeWords = (markdown: string): string => markdown.replace(ESCAPED, "$1");
