import type { ApiClient } from "@rurove/api-client/create-client";
import { getNewSessionContext } from "@rurove/api-client/resources/sessions";
import { type TranslationSetting, translationSettingsProblem } from "../../languages/translation-setting";
import { askAgain } from "../../service/ask-again";

/** Fails with a code when it can't be had. Whoever translates already needn't ask the service again. */
export async function checkTranslation(
  client: ApiClient,
  translation: TranslationSetting,
  isTranslating = false,
): Promise<void> {
  const problem = translationSettingsProblem(translation);
  if (problem) throw new Error(problem);
  if (translation.mode === "off" || isTranslating) return;
  const { capabilities } = await askAgain(() => getNewSessionContext(client));
  if (capabilities.translation !== true) throw new Error("translation_unavailable");
}
