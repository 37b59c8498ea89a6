import { type MinutesProfile, minutesProfiles } from "@rurove/api-client/minutes-profiles";
import { LOCALES, type Locale } from "@rurove/desktop-contract/paths";
import { oneOf } from "@rurove/desktop-contract/record";

/** With what only those need who write minutes */
export interface Vocabulary extends MinutesProfile {
  locale: Locale;
  minutes: string;
  /** A speaker whom nobody has named yet. */
  speaker: (number: number) => string;
  unknownSpeaker: string;
  quote: (text: string) => string;
  /** What is added to words, behind them. */
  aside: (text: string) => string;
  listSeparator: string;
}

const ja: Vocabulary = {
  ...minutesProfiles.ja,
  locale: "ja",
  minutes: "議事録",
  speaker: (number) => `話者 ${number}`,
  unknownSpeaker: "話者不明",
  quote: (text) => `「${text}」`,
  aside: (text) => `（${text}）`,
  listSeparator: "、",
};

const en: Vocabulary = {
  ...minutesProfiles.en,
  locale: "en",
  minutes: "Minutes",
  speaker: (number) => `Speaker ${number}`,
  unknownSpeaker: "Unknown speaker",
  quote: (text) => ` “${text}”`,
  aside: (text) => ` (${text})`,
  listSeparator: ", ",
};

const vi: Vocabulary = {
  ...minutesProfiles.vi,
  locale: "vi",
  minutes: "Biên bản",
  speaker: (number) => `Người nói ${number}`,
  unknownSpeaker: "Người nói không rõ",
  quote: (text) => ` “${text}”`,
  aside: (text) => ` (${text})`,
  listSeparator: ", ",
};

const VOCABULARIES: Readonly<Record<Locale, Vocabulary>> = { ja, en, vi };

/** Minutes in a language without texts of its own carry English titles. */
export const vocabularyOf = (language: string): Vocabulary =>
  oneOf(language, LOCALES) ? VOCABULARIES[language] : en;
