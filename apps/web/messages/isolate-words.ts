/** Letters that are written from right to left, and invisible marks that turn the direction */
const TURNS =
  /[\u0590-\u08FF\u200E\u200F\u202A-\u202E\u2066-\u2069\uFB1D-\uFDFF\uFE70-\uFEFC\u{10800}-\u{10FFF}\u{1E800}-\u{1EFFF}]/u;
const ISOLATE = "\u2068";
const END = "\u2069";

/** Words that somebody typed, for the middle of a sentence: whatever is in them, the rest keeps its direction. */
export function isolateWords(words: string): string {
  if (!TURNS.test(words)) return words;
  // Those that they bring along could end this one, or go on after it.
  let open = 0;
  const own = words.replace(/[\u2066-\u2069]/g, (mark) => {
    if (mark === END && open === 0) return "";
    open += mark === END ? -1 : 1;
    return mark;
  });
  return ISOLATE + own + END.repeat(open + 1);
}
