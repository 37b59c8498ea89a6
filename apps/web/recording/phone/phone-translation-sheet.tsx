import { useId, useState } from "react";
import { languageInSentence, languageName } from "../../languages";
import {
  type LanguageChoices,
  useLanguageChoices,
} from "../../recording-parts/translation/use-language-choices";
import { BottomSheet, Button, RadioButton } from "../../ui";
import { PhoneLanguageSheet } from "./phone-language-sheet";
import { PhoneRow, PhoneRows } from "./phone-rows";

interface PhoneTranslationSheetProps extends LanguageChoices {
  onClose: () => void;
}

/** What is spoken and what it is translated into. */
export function PhoneTranslationSheet({ onClose, ...languages }: PhoneTranslationSheetProps) {
  const { t, locale, sourceLanguage, translationEnabled, translationPaused, disabled = false } = languages;
  const [opened, setOpened] = useState<"source" | "target" | null>(null);
  const group = useId();
  // Nobody is led anywhere: both rows are in view.
  const choices = useLanguageChoices(languages, () => {});
  const { isOn, isTwoWay, target } = choices;
  const targetName = languageInSentence(locale, target);
  const isFixed = disabled || !translationEnabled;

  const oneWayHint = sourceLanguage
    ? t("phone.translateOneWayHint", {
        source: languageInSentence(locale, sourceLanguage),
        target: targetName,
      })
    : t("phone.translateOneWayAutoHint", { target: targetName });
  const twoWayHint = sourceLanguage
    ? t("phone.translateTwoWayHint", { a: languageInSentence(locale, sourceLanguage), b: targetName })
    : t("bilingualNeedsSource");
  const targetRow = (
    <PhoneRows>
      <PhoneRow
        label={t("phone.translateInto")}
        value={languageName(locale, target)}
        disabled={disabled}
        onClick={() => setOpened("target")}
      />
    </PhoneRows>
  );

  return (
    <BottomSheet
      title={t("translateToggle")}
      closeLabel={t("close")}
      onClose={onClose}
      footer={
        <Button type="button" variant="primary" size="lg" onClick={onClose} className="w-full">
          {t("done")}
        </Button>
      }
    >
      <div className="flex flex-col gap-3">
        <PhoneRows>
          <PhoneRow
            label={t("startPanel.language")}
            value={sourceLanguage ? languageName(locale, sourceLanguage) : t("languageAuto")}
            disabled={disabled}
            onClick={() => setOpened("source")}
          />
        </PhoneRows>
        {!translationEnabled && translationPaused && (
          <p className="phrase text-ink-600">{translationPaused}</p>
        )}
        <div role="radiogroup" aria-label={t("translateToggle")} className="flex flex-col gap-2">
          <RadioButton
            layout="row"
            name={group}
            label={t("phone.translateOff")}
            checked={!isOn}
            disabled={isFixed}
            onChange={() => choices.switchTranslation(false)}
          />
          <RadioButton
            layout="row"
            name={group}
            label={t("phone.translateOneWay")}
            description={oneWayHint}
            checked={isOn && !isTwoWay}
            disabled={isFixed}
            onChange={() => choices.chooseDirection(false)}
          />
          {isOn && !isTwoWay && targetRow}
          <RadioButton
            layout="row"
            name={group}
            label={t("phone.translateTwoWay")}
            description={twoWayHint}
            checked={isTwoWay}
            disabled={isFixed || sourceLanguage === null}
            onChange={() => choices.chooseDirection(true)}
          />
          {isTwoWay && targetRow}
        </div>
      </div>
      {opened === "source" && (
        <PhoneLanguageSheet
          t={t}
          locale={locale}
          title={t("startPanel.language")}
          value={sourceLanguage}
          automatic={!isTwoWay}
          onPick={choices.chooseSource}
          onClose={() => setOpened(null)}
        />
      )}
      {opened === "target" && (
        <PhoneLanguageSheet
          t={t}
          locale={locale}
          title={t("phone.translateInto")}
          value={target}
          excluded={sourceLanguage}
          onPick={choices.chooseTarget}
          onClose={() => setOpened(null)}
        />
      )}
    </BottomSheet>
  );
}
