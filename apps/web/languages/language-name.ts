import type { AppLocale } from "../lib/locales";
import { languagePickerCopy } from "../messages/language-picker-copy";
import { languageOptions } from "./translation-languages";

const namesByLocale = new Map<AppLocale, Map<string, string>>();

/** A language in the words of the interface. The names are gathered once: bars that follow the sound ask all the time. */
export function languageName(locale: AppLocale, code: string): string {
  let names = namesByLocale.get(locale);
  if (!names) {
    names = new Map(languageOptions(locale).map((option) => [option.code, option.name]));
    namesByLocale.set(locale, names);
  }
  return names.get(code) ?? code;
}

/** The same within a sentence: in Vietnamese only the language itself keeps its capital letter. */
export const languageInSentence = (locale: AppLocale, code: string): string => {
  const { languagePrefix } = languagePickerCopy[locale];
  const name = languageName(locale, code);
  if (!languagePrefix || !name.startsWith(languagePrefix)) return name;
  return languagePrefix.toLowerCase() + name.slice(languagePrefix.length);
};
