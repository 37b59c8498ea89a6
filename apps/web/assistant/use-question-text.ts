import { ASSISTANT_PRESETS } from "@rurove/api-client/resources/assistant";
import { useTranslations } from "../messages";
import type { StarterQuestion } from "./starter-questions";

interface AskedQuestion {
  preset?: string | null;
  custom_id?: string | null;
  text?: string | null;
}

const PRESETS = Object.values(ASSISTANT_PRESETS).flat();

/** The name of a question that everybody is offered. */
export function usePresetName(): (id: string) => string {
  const t = useTranslations("common.assistant");
  return (id) => {
    const preset = PRESETS.find((known) => known === id);
    return preset ? t(`presets.${preset}`) : t("presetRetired");
  };
}

/** What was asked, as its member knows it: what everybody is offered by its name, everything else word for word. */
export function useQuestionText(suggestions: readonly StarterQuestion[]): (asked: AskedQuestion) => string {
  const presetName = usePresetName();
  return ({ preset, custom_id, text }) => {
    if (preset) return presetName(preset);
    const own = suggestions.find(({ kind, id }) => kind === "custom" && id === custom_id);
    return text ?? (own?.kind === "custom" ? own.question : "");
  };
}
