import type { TranslationSetting } from "../../languages";

/**
 * What becomes of the translation when a member changes one thing about it. A source of null is recognised by the
 * service. Nothing is ever translated into the language that is spoken.
 */

export const DEFAULT_TRANSLATION_TARGET = "vi";

const distinctTranslationTarget = (source: string | null, target: string): string => {
  if (source !== target) return target;
  return source === "vi" ? "en" : "vi";
};

/** The language translated into, or the one that would be. */
export function translationTargetOf(setting: TranslationSetting, remembered: string): string {
  if (setting.mode === "off") return remembered;
  return setting.mode === "two_way" ? setting.languageB : setting.targetLanguage;
}

/** Null when two languages can't be told apart yet: first the member has to say which one is spoken. */
export function translateInto(
  target: string,
  source: string | null,
  twoWay: boolean,
): TranslationSetting | null {
  const other = distinctTranslationTarget(source, target);
  if (!twoWay) return { mode: "one_way", sourceLanguage: source, targetLanguage: other };
  return source === null ? null : { mode: "two_way", languageA: source, languageB: other };
}

/** Both directions only if that is how it was last time and it is possible now. */
export const switchTranslationOn = (
  source: string | null,
  remembered: { target: string; twoWay: boolean },
): TranslationSetting =>
  (remembered.twoWay && translateInto(remembered.target, source, true)) || {
    mode: "one_way",
    sourceLanguage: source,
    targetLanguage: distinctTranslationTarget(source, remembered.target),
  };

/** Another language is spoken; if it is the one translated into, the two change places. */
export function withSourceLanguage(
  setting: TranslationSetting,
  previous: string | null,
  next: string | null,
): TranslationSetting {
  if (setting.mode === "one_way") {
    const { targetLanguage } = setting;
    const freed = previous !== null && previous !== next ? previous : next === "en" ? "ja" : "en";
    return {
      mode: "one_way",
      sourceLanguage: next,
      targetLanguage: next === targetLanguage ? freed : targetLanguage,
    };
  }
  if (setting.mode === "two_way" && next !== null) {
    const { languageA, languageB } = setting;
    return { mode: "two_way", languageA: next, languageB: next === languageB ? languageA : languageB };
  }
  return setting;
}

/** What is really done: nothing where translation isn't offered, and one way always from the language spoken now. */
export function effectiveTranslationSetting(
  setting: TranslationSetting,
  source: string | null,
  isOffered: boolean,
): TranslationSetting {
  if (!isOffered) return { mode: "off" };
  return setting.mode === "one_way" ? { ...setting, sourceLanguage: source } : setting;
}
