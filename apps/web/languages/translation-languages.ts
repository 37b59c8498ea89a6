import type { AppLocale } from "../lib/locales";

/** What the recognition service understands and translates. */
export const translationLanguageCodes = [
  ..."af sq ar az eu be bn bs bg ca zh hr cs da nl en et fi fr gl de el gu he hi hu id it ja kn".split(" "),
  ..."kk ko lv lt mk ms ml mr no fa pl pt pa ro ru sr sk sl es sw sv tl ta te th tr uk ur vi cy".split(" "),
];

/** Offered before the others, in this order. */
export const priorityTranslationLanguages = ["ja", "en", "vi", "zh", "ko", "id", "th", "tl", "pt"];

/** Platforms call this language by the name of a standard that few of its speakers use. */
export const tagalogNameByLocale: Record<AppLocale, string> = {
  ja: "タガログ語",
  en: "Tagalog",
  vi: "Tiếng Tagalog",
};

export interface LanguageOption {
  code: string;
  nativeName: string;
  /** In the language of the interface */
  name: string;
  priority: boolean;
}

export const isTranslationLanguage = (value: unknown): value is string =>
  translationLanguageCodes.includes(value as string);

export const translationLanguages = translationLanguageCodes.map((code) => ({
  code,
  nativeName: code === "tl" ? "Tagalog" : platformName(code, code),
}));

/** All languages, the main ones first and the others by name. */
export function languageOptions(locale: AppLocale): LanguageOption[] {
  const options = translationLanguages.map(({ code, nativeName }) => ({
    code,
    nativeName,
    name: code === "tl" ? tagalogNameByLocale[locale] : platformName(code, locale, nativeName),
    priority: priorityTranslationLanguages.includes(code),
  }));
  const main = priorityTranslationLanguages.flatMap((code) =>
    options.filter((option) => option.code === code),
  );
  const { compare } = new Intl.Collator(locale);
  const others = options.filter((option) => !option.priority).sort((a, b) => compare(a.name, b.name));
  return [...main, ...others];
}

/** The same with short names: `prefix` is cut from those that begin with it. */
export function translationLanguageOptionsFor(locale: AppLocale, prefix = ""): LanguageOption[] {
  return languageOptions(locale).map((option) => ({
    ...option,
    name: option.name.startsWith(prefix) ? option.name.slice(prefix.length) : option.name,
  }));
}

function platformName(code: string, locale: string, fallback = code): string {
  const names = new Intl.DisplayNames(locale, { type: "language", fallback: "none" });
  return names.of(code) ?? fallback;
}
