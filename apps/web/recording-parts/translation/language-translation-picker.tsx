import { clsx } from "clsx";
import { type FocusEvent, useState } from "react";
import { LanguageCombobox } from "../../languages";
import { ToggleRow } from "../controls/toggle-row";
import { TranslateModePicker } from "./translate-mode-picker";
import { type LanguageChoices, useLanguageChoices } from "./use-language-choices";

interface LanguageTranslationPickerProps extends LanguageChoices {
  /** Quiet captions, below a heading */
  small?: boolean;
}

/** What is spoken and what it is translated into, for a form. */
export function LanguageTranslationPicker({ small = false, ...languages }: LanguageTranslationPickerProps) {
  const { t, locale, sourceLanguage, translationEnabled, translationPaused, disabled = false } = languages;
  // A field that is mounted anew takes the focus again.
  const [focusRequests, setFocusRequests] = useState({ source: 0, target: 0 });
  const choices = useLanguageChoices(languages, (field) =>
    setFocusRequests((requests) => ({ ...requests, [field]: requests[field] + 1 })),
  );
  const { isOn, isTwoWay, needsSource } = choices;

  const onSourceBlur = ({ currentTarget, relatedTarget }: FocusEvent) => {
    if (!currentTarget.contains(relatedTarget)) choices.stopAskingForSource();
  };
  const explanation = () => {
    if (!translationEnabled) return translationPaused;
    if (!isOn) return t("fieldTranslationHint");
    if (!needsSource) return choices.tip;
    return (
      <span role="status" className="text-warn-700">
        {t("bilingualNeedsSource")}
      </span>
    );
  };
  // Upwards, so that they leave the explanation free.
  const lists = { locale, compact: true, overlay: true, above: true, short: true, small, disabled };
  return (
    <fieldset aria-label={t("startPanel.languageSection")} className="@container">
      {/* Half a phone's width cuts the names of most languages, so there each field has a row. */}
      <div className="grid grid-cols-[minmax(0,1fr)_auto_minmax(0,1fr)] items-end gap-x-2 gap-y-3 @max-[21rem]:grid-cols-[auto_minmax(0,1fr)]">
        {/* biome-ignore lint/a11y/noStaticElementInteractions: the field inside is the control */}
        <div onBlur={onSourceBlur} className={isOn ? "@max-[21rem]:col-span-full" : "col-span-full"}>
          <LanguageCombobox
            {...lists}
            key={focusRequests.source}
            autoFocus={focusRequests.source > 0}
            label={t("startPanel.language")}
            value={sourceLanguage ?? ""}
            automatic={!isTwoWay}
            automaticLabel={t("languageAuto")}
            onChange={(code) => choices.chooseSource(code || null)}
          />
        </div>
        {(translationEnabled || translationPaused) && (
          <ToggleRow
            label={t("translateToggle")}
            hint={explanation()}
            checked={translationEnabled && isOn}
            onChange={choices.switchTranslation}
            disabled={disabled || !translationEnabled}
            className={clsx("col-span-full row-start-2", isOn && "@max-[21rem]:row-start-3")}
          />
        )}
        {isOn && (
          <>
            <TranslateModePicker
              t={t}
              twoWay={isTwoWay}
              onChange={choices.chooseDirection}
              oneWayHint={choices.oneWayHint}
              twoWayHint={choices.twoWayHint}
              tip={t("translateMode")}
              placement="field"
              disabled={disabled}
            />
            <LanguageCombobox
              {...lists}
              key={focusRequests.target}
              autoFocus={focusRequests.target > 0}
              label={t("translateTarget")}
              value={choices.target}
              excluded={sourceLanguage ?? undefined}
              onChange={choices.chooseTarget}
            />
          </>
        )}
      </div>
    </fieldset>
  );
}
