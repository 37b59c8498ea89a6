import { useState } from "react";
import { languageInSentence, type TranslationSetting } from "../../languages";
import type { AppLocale } from "../../lib/locales";
import type { Translator } from "../../messages";
import { switchTranslationOn, translateInto, translationTargetOf } from "./translation-choice";

/** The languages of a meeting and how to change them. */
export interface LanguageChoices {
  t: Translator<"common.live">;
  locale: AppLocale;
  /** Null: the service finds out what is spoken */
  sourceLanguage: string | null;
  onLanguage: (code: string | null) => void;
  /** Whether the organisation offers it now */
  translationEnabled: boolean;
  /** Why it doesn't */
  translationPaused?: string;
  translation: TranslationSetting;
  /** The language translated into last time */
  translationTarget: string;
  twoWayRemembered: boolean;
  /** Unless it is off, the setting also says which language is spoken */
  onTranslation: (setting: TranslationSetting) => void;
  disabled?: boolean;
}

/**
 * What the controls of the languages do, wherever they stand. `moveTo` leads the member to the language that is asked
 * for next.
 */
export function useLanguageChoices(
  {
    t,
    locale,
    sourceLanguage,
    onLanguage,
    translation,
    translationTarget,
    twoWayRemembered,
    onTranslation,
  }: LanguageChoices,
  moveTo: (field: "source" | "target") => void,
) {
  // Both directions were asked for before anybody said what is spoken.
  const [needsSource, setNeedsSource] = useState(false);
  const isTwoWay = translation.mode === "two_way";
  const target = translationTargetOf(translation, translationTarget);

  return {
    isOn: translation.mode !== "off",
    isTwoWay,
    target,
    needsSource,
    stopAskingForSource: () => setNeedsSource(false),
    switchTranslation(on: boolean) {
      setNeedsSource(false);
      if (!on) return onTranslation({ mode: "off" });
      const remembered = { target: translationTarget, twoWay: twoWayRemembered };
      onTranslation(switchTranslationOn(sourceLanguage, remembered));
      moveTo("target");
    },
    chooseDirection(twoWay: boolean) {
      const next = translateInto(target, sourceLanguage, twoWay);
      if (next) return onTranslation(next);
      setNeedsSource(true);
      moveTo("source");
    },
    chooseSource(code: string | null) {
      const both = needsSource ? translateInto(target, code, true) : null;
      setNeedsSource(false);
      if (both) onTranslation(both);
      else onLanguage(code);
    },
    chooseTarget(code: string | null) {
      const next = code && translateInto(code, sourceLanguage, isTwoWay);
      if (next) onTranslation(next);
    },
    ...directionTexts(t, locale, sourceLanguage, target, isTwoWay),
  };
}

/** What the directions would do with these languages; the tip is about the one that holds. */
function directionTexts(
  t: Translator<"common.live">,
  locale: AppLocale,
  sourceCode: string | null,
  targetCode: string,
  isTwoWay: boolean,
) {
  const target = languageInSentence(locale, targetCode);
  if (sourceCode === null) {
    return {
      oneWayHint: t("translateOneWayAutoHint", { target }),
      twoWayHint: t("bilingualNeedsSource"),
      tip: t("translateOneWayAutoTip", { target }),
    };
  }
  const source = languageInSentence(locale, sourceCode);
  return {
    oneWayHint: t("translateOneWayHint", { source, target }),
    twoWayHint: t("translateTwoWayHint", { a: source, b: target }),
    tip: isTwoWay
      ? t("translateTwoWayTip", { a: source, b: target })
      : t("translateOneWayTip", { source, target }),
  };
}
