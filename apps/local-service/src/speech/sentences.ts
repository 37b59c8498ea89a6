import type { BotTranslation } from "@rurove/api-client/resources/meeting-bots";
import type { SpokenSentence } from "./create-recognition";
import { speakingTime } from "./speaking-time";
import { ENGLISH_SCRIPT, JAPANESE_SCRIPT, type ScriptLine } from "./speech-script";

const targetOf = (wish: BotTranslation, spoken: string): string | null => {
  if (wish.type === "one_way") return wish.target_language === spoken ? null : wish.target_language;
  if (wish.language_a === spoken) return wish.language_b;
  return wish.language_b === spoken ? wish.language_a : null;
};

/** What is said in a conversation in this language; with a translation both ways, every other speaker uses the second. */
export function conversation(language: string, wish: BotTranslation | undefined): ScriptLine[] {
  const spoken = wish?.type === "two_way" ? [wish.language_a, wish.language_b] : [language];
  const script = spoken.includes("en") && !spoken.includes("ja") ? ENGLISH_SCRIPT : JAPANESE_SCRIPT;
  return script.map((line) => {
    const own = spoken[(Number(line.speaker) - 1) % spoken.length] ?? language;
    const text = line.translations[own];
    if (!text) return line;
    const translations = { ...line.translations, [line.language]: line.text };
    return { ...line, language: own, text, translations };
  });
}

/** A line as it is recognised for somebody who wants it translated. */
export function sentenceOf(
  { speaker, language, text, translations }: ScriptLine,
  wish: BotTranslation | undefined,
): SpokenSentence {
  const target = wish ? targetOf(wish, language) : null;
  // English stands in for languages that the script lacks: its letters are foreign to none of them.
  const translated = target && (translations[target] ?? translations.en ?? text);
  return {
    speaker,
    language,
    text,
    translation: target && translated ? { language: target, text: translated } : null,
    ms: speakingTime(text),
  };
}
