const words = new Intl.Segmenter("ja", { granularity: "word" });

/** Japanese and Chinese. */
export const isWithoutBlanks = (text: string): boolean => /[\u3040-\u30ff\u3400-\u9fff]/.test(text);

/**
 * The pieces in which a recogniser returns a sentence. Put together they are the sentence again: words of languages
 * written with blanks bring the blank before them.
 */
export function wordPieces(text: string): string[] {
  if (!text) return [];
  if (!isWithoutBlanks(text)) return text.split(" ").map((word) => ` ${word}`);
  const pieces: string[] = [];
  for (const { segment, isWordLike } of words.segment(text)) {
    if (isWordLike || pieces.length === 0) pieces.push(segment);
    else pieces[pieces.length - 1] += segment;
  }
  return pieces;
}
