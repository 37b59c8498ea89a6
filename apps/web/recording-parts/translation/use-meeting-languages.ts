import { useState } from "react";
import { isTranslationLanguage, type TranslationSetting } from "../../languages";
import { storedChoice, storedSwitch } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import {
  DEFAULT_TRANSLATION_TARGET,
  effectiveTranslationSetting,
  switchTranslationOn,
  translationTargetOf,
  withSourceLanguage,
} from "./translation-choice";

// The switch, the direction and the language are remembered apart: who switches it off loses neither of the others.
export const translationOn = storedSwitch("dk.live.translationOn", false, { on: "on", off: "off" });
export const translationTwoWay = storedSwitch("dk.live.translationDirection", false, {
  on: "two_way",
  off: "one_way",
});
export const translationTarget = storedChoice("dk.live.translationTarget", (stored) =>
  isTranslationLanguage(stored) ? stored : DEFAULT_TRANSLATION_TARGET,
);

interface MeetingLanguagesOptions {
  initialSource: string | null;
  /** Whether the organisation offers translation now */
  translationEnabled: boolean;
  /** For a recording that has begun */
  onChange?: (languages: { sourceLanguage: string | null; translation: TranslationSetting }) => void;
}

/**
 * What is spoken in a meeting and what it is translated into; begins as the member left it on this computer. The
 * answer goes to the pickers as it is.
 */
export function useMeetingLanguages({
  initialSource,
  translationEnabled,
  onChange,
}: MeetingLanguagesOptions) {
  const [isOn, setOn] = useStoredState(translationOn);
  const [twoWay, setTwoWay] = useStoredState(translationTwoWay);
  const [target, setTarget] = useStoredState(translationTarget);
  const [sourceLanguage, setSourceLanguage] = useState(initialSource);
  const [chosen, setChosen] = useState<TranslationSetting>(() =>
    translationEnabled && isOn ? switchTranslationOn(initialSource, { target, twoWay }) : { mode: "off" },
  );

  const apply = (source: string | null, next: TranslationSetting) => {
    const [wasOn, isNowOn] = [chosen.mode !== "off", next.mode !== "off"];
    if (wasOn !== isNowOn) setOn(isNowOn);
    if (wasOn && isNowOn && chosen.mode !== next.mode) setTwoWay(next.mode === "two_way");
    if (isNowOn) setTarget(translationTargetOf(next, target));
    setSourceLanguage(source);
    setChosen(next);
    const translation = effectiveTranslationSetting(next, source, translationEnabled);
    onChange?.({ sourceLanguage: source, translation });
  };
  return {
    sourceLanguage,
    onLanguage: (next: string | null) => apply(next, withSourceLanguage(chosen, sourceLanguage, next)),
    translationEnabled,
    translation: effectiveTranslationSetting(chosen, sourceLanguage, translationEnabled),
    translationTarget: target,
    twoWayRemembered: twoWay,
    onTranslation: (next: TranslationSetting) => apply(spokenIn(next) ?? sourceLanguage, next),
  };
}

function spokenIn(setting: TranslationSetting): string | null {
  if (setting.mode === "off") return null;
  return setting.mode === "two_way" ? setting.languageA : setting.sourceLanguage;
}
