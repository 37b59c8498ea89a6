import { useState } from "react";
import { LanguagePicker } from "./language-picker";
import { TranslateModePicker } from "./translate-mode-picker";
import { TranslateToggle } from "./translate-toggle";
import { type LanguageChoices, useLanguageChoices } from "./use-language-choices";

interface LanguageToolsProps extends LanguageChoices {
  /** A change is being applied to the running recording */
  busy?: boolean;
}

/** What is spoken and what it is translated into, for the recording bar. */
export function LanguageTools({ busy, ...languages }: LanguageToolsProps) {
  const { t, locale, sourceLanguage, translationEnabled, translationPaused, disabled = false } = languages;
  const [opened, setOpened] = useState<"source" | "target" | null>(null);
  const choices = useLanguageChoices(languages, setOpened);
  const { isOn, isTwoWay, needsSource } = choices;
  const picker = { t, locale, busy, disabled, short: isOn };
  return (
    <>
      {(translationEnabled || translationPaused) && (
        <TranslateToggle
          t={t}
          on={translationEnabled && isOn}
          onChange={choices.switchTranslation}
          busy={busy}
          disabled={disabled || !translationEnabled}
        />
      )}
      <LanguagePicker
        {...picker}
        value={sourceLanguage}
        onChange={choices.chooseSource}
        automatic={!isTwoWay}
        notice={needsSource && t("bilingualNeedsSource")}
        open={opened === "source"}
        onOpenChange={(isOpen) => {
          setOpened(isOpen ? "source" : null);
          if (!isOpen) choices.stopAskingForSource();
        }}
      />
      {isOn && (
        <>
          <TranslateModePicker
            t={t}
            twoWay={isTwoWay}
            onChange={choices.chooseDirection}
            oneWayHint={choices.oneWayHint}
            twoWayHint={choices.twoWayHint}
            tip={choices.tip}
            busy={busy}
            disabled={disabled}
          />
          <LanguagePicker
            {...picker}
            value={choices.target}
            onChange={choices.chooseTarget}
            automatic={false}
            excluded={sourceLanguage ?? undefined}
            icon={false}
            tone="target"
            pickerLabel={t("translateTarget")}
            fieldLabel={t("translateTarget")}
            open={opened === "target"}
            onOpenChange={(isOpen) => setOpened(isOpen ? "target" : null)}
          />
        </>
      )}
    </>
  );
}
