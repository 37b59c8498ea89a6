import { useState } from "react";
import { foldForSearch, languageDisplayName, languageOptions } from "../../languages";
import type { AppLocale } from "../../lib/locales";
import type { Translator } from "../../messages";
import { BottomSheet, SearchField } from "../../ui";
import { PhoneChoice } from "./phone-rows";

interface PhoneLanguageSheetProps {
  t: Translator<"common.live">;
  locale: AppLocale;
  title: string;
  value: string | null;
  /** Offers to leave the question to the service */
  automatic?: boolean;
  /** A language that would make no sense here */
  excluded?: string | null;
  onPick: (code: string | null) => void;
  onClose: () => void;
}

export function PhoneLanguageSheet({
  t,
  locale,
  title,
  value,
  automatic = false,
  excluded = null,
  onPick,
  onClose,
}: PhoneLanguageSheetProps) {
  const [query, setQuery] = useState("");
  const [languages] = useState(() => languageOptions(locale));
  const sought = foldForSearch(query);
  const options = [
    ...(automatic ? [{ code: null, name: t("languageAuto"), text: t("languageAuto") }] : []),
    ...languages
      .filter(({ code }) => code !== excluded)
      .map(({ code, name, nativeName }) => ({
        code,
        name: languageDisplayName(name, nativeName),
        text: `${code} ${name} ${nativeName}`,
      })),
  ].filter(({ text }) => foldForSearch(text).includes(sought));

  return (
    <BottomSheet tall title={title} closeLabel={t("close")} onClose={onClose}>
      <SearchField
        label={t("phone.searchLanguage")}
        wrapperClassName="w-full"
        value={query}
        onChange={(event) => setQuery(event.target.value)}
      />
      <ul className="mt-3">
        {options.map(({ code, name }) => (
          <li key={code}>
            <PhoneChoice
              label={name}
              chosen={code === value}
              onClick={() => {
                onPick(code);
                onClose();
              }}
            />
          </li>
        ))}
      </ul>
    </BottomSheet>
  );
}
