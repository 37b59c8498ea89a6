import { cueOf, grammarOf } from "./grammar/grammar-of";
import { fold } from "./match-text";
import { type SpokenLine, sentencesOf } from "./spoken-line";

/** 「次回予定」 is said as 「次回は…」: a compound that nobody said word for word is looked for in its parts. */
const partsOf = (word: string): string[] =>
  /^\p{Script=Han}{3,}$/u.test(word)
    ? [...word].slice(1).map((character, index) => word[index] + character)
    : [word];

/** Of two lines about the same, the one that decides, asks or promises something tells more. */
const saysMuch = ({ text }: SpokenLine): boolean =>
  sentencesOf(text).some((sentence) => cueOf(sentence) !== null);

/** The lines that speak about the query, best first; words that everybody says all the time count for little. */
export const findLines = (query: string, lines: SpokenLine[], count: number): SpokenLine[] => {
  const texts = lines.map((line) => fold(line.text));
  const words = [...new Set(grammarOf(query).keywords(query).map(fold))].flatMap((word) =>
    texts.some((text) => text.includes(word)) ? [word] : partsOf(word),
  );
  const weights = words.map((word) => {
    const said = texts.filter((text) => text.includes(word)).length;
    return said === 0 ? 0 : Math.log(1 + lines.length / said);
  });
  return lines
    .map((line, index) => ({
      line,
      score: words.reduce(
        (sum, word, at) => sum + (texts[index]?.includes(word) ? (weights[at] ?? 0) : 0),
        0,
      ),
    }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score || Number(saysMuch(b.line)) - Number(saysMuch(a.line)))
    .slice(0, count)
    .map(({ line }) => line);
};
