import { ChevronDownIcon, PauseIcon, PlayIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { PopoverMenu, RoundButton } from "../../ui";
import { LISTEN_LANGUAGE_CODES, LISTEN_LANGUAGES, type ListenLanguage } from "./listen-language";

interface ListenControlProps {
  isListening: boolean;
  language: ListenLanguage;
  onToggle: () => void;
  onLanguage: (language: ListenLanguage) => void;
}

/** The one blue button: hear the translation, and in which language. */
export function ListenControl({ isListening, language, onToggle, onLanguage }: ListenControlProps) {
  const t = useTranslations("common.sharing");
  const locales = useTranslations("settings.locale");
  const nameOf = (one: ListenLanguage) => (one === "both" ? t("listenBoth") : locales(one));
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset would group form fields
    <div role="group" aria-label={t("listen")} className="flex items-center rounded-full bg-brand-soft">
      <RoundButton
        label={t(isListening ? "listenStop" : "listen")}
        className="size-12! bg-brand-600! text-surface! hover:bg-brand-700!"
        onClick={onToggle}
      >
        {isListening ? <PauseIcon size={22} /> : <PlayIcon size={22} />}
      </RoundButton>
      <PopoverMenu
        label={t("listenLanguage")}
        trigger={
          <>
            {LISTEN_LANGUAGE_CODES[language]}
            <span className="sr-only">: {nameOf(language)}</span>
            <ChevronDownIcon size={14} />
          </>
        }
        triggerClassName="inline-flex min-h-14 min-w-touch items-center justify-center gap-1.5 rounded-full px-3.5 font-semibold text-brand-700"
        items={LISTEN_LANGUAGES.map((one) => ({
          key: one,
          label: nameOf(one),
          hint: t(`listenHint.${one}`),
          checked: one === language,
          onSelect: () => onLanguage(one),
        }))}
      />
    </div>
  );
}
