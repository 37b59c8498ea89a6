import type { ScriptLine } from "../example/speech-script";
import type { SpokenSentence } from "./create-recognition";
import { speakingTime } from "./speaking-time";

export type TranslationWish =
  { type: "one_way"; target_language: string } | { type: "two_way"; language_a: string; language_b: string };

const targetOf = (wish: TranslationWish, spoken: string): string | null => {
  if (wish.type === "one_way") return wish.target_language === spoken ? null : wish.target_language;
  if (wish.language_a === spoken) return wish.language_b;
  return wish.language_b === spoken ? wish.language_a : null;
};

/** A line of the script as somebody says it who wants it translated. */
export function sentenceOf(
  { speaker, text, translations }: ScriptLine,
  language: string,
  wish: TranslationWish | undefined,
): SpokenSentence {
  const target = wish ? targetOf(wish, language) : null;
  // English stands in for languages that the script lacks: its letters are foreign to none of them.
  const translated = target && ((translations as Record<string, string>)[target] ?? translations.en ?? text);
  return {
    speaker,
    language,
    text,
    translation: target && translated ? { language: target, text: translated } : null,
    ms: speakingTime(text),
  };
}
