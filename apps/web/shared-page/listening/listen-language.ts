import { isBlank } from "../../transcript/lines";

/** The languages that translations are read aloud in. */
export type SpokenLanguage = "vi" | "ja";

/** What a listener wants to hear */
export type ListenLanguage = SpokenLanguage | "both";

export const LISTEN_LANGUAGES: readonly ListenLanguage[] = ["vi", "ja", "both"];

export const LISTEN_LANGUAGE_CODES = { vi: "VI", ja: "JA", both: "VI+JA" } as const;

const JAPANESE = /[\u3040-\u30ff\u3400-\u4dbf\u4e00-\u9fff\uff66-\uff9f]/;
/** Letters that no other language has; á, à, é or ã alone say nothing. */
const VIETNAMESE = /[ăâđêôơư\u1ea0-\u1ef9]/i;

const isJapanese = (text: string): boolean => JAPANESE.test(text);
const isVietnamese = (text: string): boolean => VIETNAMESE.test(text) && !isJapanese(text);

/** In which language a translation between Japanese and Vietnamese is read; null for any other. */
export function translationLanguage(original: string, translation: string | null): SpokenLanguage | null {
  if (translation === null || isBlank(translation)) return null;
  if (isJapanese(original) && isVietnamese(translation)) return "vi";
  return isVietnamese(original) && isJapanese(translation) ? "ja" : null;
}

export const isWanted = (wanted: ListenLanguage, language: SpokenLanguage | null): boolean =>
  language !== null && (wanted === "both" || wanted === language);
