import { isTranslationLanguage } from "./translation-languages";

export type TranslationSetting =
  | { mode: "off" }
  /** A source of null is recognised by the service */
  | { mode: "one_way"; sourceLanguage: string | null; targetLanguage: string }
  | { mode: "two_way"; languageA: string; languageB: string };

export type TranslationProblem = "unsupported_language" | "same_language";

/** What is wrong with a setting; it may come from storage, so nothing about it is taken for granted. */
export function translationSettingsProblem(setting: unknown): TranslationProblem | null {
  if (typeof setting !== "object" || setting === null) return "unsupported_language";
  const { mode, sourceLanguage, targetLanguage, languageA, languageB } = setting as Record<string, unknown>;
  if (mode === "off") return null;
  if (mode === "one_way") {
    const isRecognised = sourceLanguage === null && isTranslationLanguage(targetLanguage);
    return isRecognised ? null : pairProblem(sourceLanguage, targetLanguage);
  }
  return mode === "two_way" ? pairProblem(languageA, languageB) : "unsupported_language";
}

function pairProblem(from: unknown, to: unknown): TranslationProblem | null {
  if (!isTranslationLanguage(from) || !isTranslationLanguage(to)) return "unsupported_language";
  return from === to ? "same_language" : null;
}

/** The part of a recognition request that asks for translation. */
export function translationRequestFields(setting: TranslationSetting, enabled: boolean) {
  if (enabled !== true) return {};
  const problem = translationSettingsProblem(setting);
  if (problem) throw new Error(problem);
  if (setting.mode === "off") return {};
  if (setting.mode === "two_way") {
    const { languageA, languageB } = setting;
    return {
      translation: { type: "two_way" as const, language_a: languageA, language_b: languageB },
      language_hints: [languageA, languageB],
      enable_language_identification: true,
    };
  }
  return {
    translation: { type: "one_way" as const, target_language: setting.targetLanguage },
    ...(setting.sourceLanguage && { language_hints: [setting.sourceLanguage] }),
    enable_language_identification: true,
  };
}

export function translationTargetLanguages(setting: TranslationSetting, enabled: boolean): string[] {
  if (!enabled || setting.mode === "off") return [];
  return setting.mode === "two_way" ? [setting.languageA, setting.languageB] : [setting.targetLanguage];
}
