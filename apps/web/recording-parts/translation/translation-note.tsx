import type { LanguageChoices } from "./use-language-choices";

/** Why the switch in the bar below can't be pressed. Comes at any time, and moves nothing there. */
export const TranslationNote = ({
  translationEnabled,
  translationPaused,
}: Pick<LanguageChoices, "translationEnabled" | "translationPaused">) => (
  <p role="status" className="phrase text-center text-ink-600 text-xs empty:hidden">
    {!translationEnabled && translationPaused}
  </p>
);
