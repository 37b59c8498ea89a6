import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import type { KeptSound } from "../../kept-here/kept-database";
import { type TranslationSetting, translationSettingsProblem } from "../../languages/translation-setting";
import { boolean, choiceOf, listOf, nullable, optional, recordOf, text } from "../../lib/complete";
import type { RecognitionChoices } from "../session/recognition-settings";

const isTranslation = (stored: unknown): stored is TranslationSetting =>
  translationSettingsProblem(stored) === null;

const recognition = recordOf<RecognitionChoices>({
  sourceLanguage: nullable(text),
  // A language that has gone costs only the translation.
  translation: (stored) => (isTranslation(stored) ? stored : undefined),
  translationEnabled: optional(boolean),
  context: nullable(text),
  glossary: optional(
    listOf(
      recordOf<GlossaryTerm>({
        id: text,
        term: text,
        reading: nullable(text),
        translation: nullable(text),
        translation_language: nullable(text),
        description: nullable(text),
        source: choiceOf(["user", "project", "org", "session"], "session"),
        scope: choiceOf(["user", "project", "org"], "user"),
      }),
    ),
  ),
});

/** What the speech service is asked for a sound; what is said in it counts more than how it was to be heard. */
export function keptRecognition({ recognition: stored }: Pick<KeptSound, "recognition">): RecognitionChoices {
  try {
    return recognition(stored);
  } catch {
    return {};
  }
}
