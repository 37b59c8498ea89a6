import { fold } from "./match-text";

/** In shorter words, and where one character is a word, one letter makes another word. */
const CORRECTABLE = /^(?:\p{Script=Latin}{4,}|\p{Script_Extensions=Katakana}{4,})$/u;

/** Finds what differs from the word by one wrong, missing or superfluous letter; Latin words only from their beginning. */
const nearly = (word: string): RegExp => {
  const letters = [...word];
  const isLatin = /^\p{Script=Latin}/u.test(word);
  const any = isLatin ? "\\p{Script=Latin}" : "\\p{Script_Extensions=Katakana}";
  const ways = letters.flatMap((_, at) => {
    const [before, after] = [letters.slice(0, at).join(""), letters.slice(at + 1).join("")];
    const superfluous = letters.length > 4 ? [before + after] : [];
    return [before + any + after, before + any + letters[at] + after, ...superfluous];
  });
  return new RegExp(`${isLatin ? "(?<!\\p{Script=Latin})" : ""}(?:${ways.join("|")})`, "u");
};

/** The folded words of a search, those that stand nowhere replaced by the first that is nearly the same. */
export function correctSpelling(words: string[], texts: readonly string[]): string[] {
  const folded = texts.map(fold);
  return words.map((word) => {
    if (!CORRECTABLE.test(word) || folded.some((text) => text.includes(word))) return word;
    const like = nearly(word);
    for (const text of folded) {
      const [found] = like.exec(text) ?? [];
      if (found) return found;
    }
    return word;
  });
}
