import { useId } from "react";
import { useLocale } from "use-intl";
import { LocaleSwitcher } from "../../languages/locale-switcher";
import { useTranslations } from "../../messages";
import { switchLocale } from "../../navigation/switch-locale";
import { BottomSheet, SettingRow, Switch, ThemeToggle } from "../../ui";
import type { ListenLanguage, SpokenLanguage } from "./listen-language";
import type { PhoneVoices } from "./phone-voices";

interface VoiceChoice {
  /** The listener's device reads what it has a voice for; otherwise the service does. */
  usesPhone: boolean;
  onChange: (usesPhone: boolean) => void;
  voices: PhoneVoices;
  language: ListenLanguage;
}

interface MoreSheetProps {
  /** Null where nothing can be read aloud */
  voice: VoiceChoice | null;
  expiresLine: string | null;
  onClose: () => void;
}

/** What a listener needs once. */
export function MoreSheet({ voice, expiresLine, onClose }: MoreSheetProps) {
  const t = useTranslations("common.sharing");
  const locale = useLocale();
  return (
    <BottomSheet title={t("moreMenu")} closeLabel={t("close")} onClose={onClose}>
      {voice && <VoiceRow {...voice} />}
      <div className="-mx-2.5 py-2">
        <LocaleSwitcher variant="menu" locale={locale} onChange={switchLocale} />
        <ThemeToggle variant="menu" />
      </div>
      <p className="border-ink-200 border-t pt-3 text-ink-600 text-xs">
        {t("readOnly")}
        {expiresLine && <span className="block">{expiresLine}</span>}
      </p>
    </BottomSheet>
  );
}

function VoiceRow({ usesPhone, onChange, voices, language }: VoiceChoice) {
  const t = useTranslations("common.sharing");
  const locales = useTranslations("settings.locale");
  const separator = useLocale() === "ja" ? "・" : ", ";
  const titleId = useId();
  const helpId = useId();
  const wanted: readonly SpokenLanguage[] = language === "both" ? ["vi", "ja"] : [language];
  const missing = wanted.filter((one) => !voices[one]).map((one) => locales(one));
  return (
    <ul className="border-ink-200 border-b">
      <SettingRow
        className="px-0!"
        titleId={titleId}
        title={t("listenPhoneVoice")}
        control={
          <Switch
            checked={usesPhone}
            onChange={onChange}
            aria-labelledby={titleId}
            aria-describedby={helpId}
          />
        }
      >
        <p id={helpId} className="phrase pt-1 text-ink-600 text-xs">
          {t(usesPhone ? "listenPhoneVoiceOn" : "listenPhoneVoiceOff")}
          {usesPhone && missing.length > 0 && (
            <span className="block">
              {t("listenPhoneVoiceMissing", { languages: missing.join(separator) })}
            </span>
          )}
        </p>
      </SettingRow>
    </ul>
  );
}
