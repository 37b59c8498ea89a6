import { useState } from "react";
import { CheckIcon } from "../../../icons";
import { foldForSearch, languageDisplayName, languageOptions } from "../../../languages";
import type { AppLocale } from "../../../lib/locales";
import type { Translator } from "../../../messages";
import { BottomSheet, SearchField } from "../../../ui";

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
            <button
              type="button"
              aria-pressed={code === value}
              onClick={() => {
                onPick(code);
                onClose();
              }}
              className="flex min-h-touch w-full items-center gap-2 rounded-control px-2 text-left hover:bg-ink-50 aria-pressed:font-semibold"
            >
              <span className="flex-1">{name}</span>
              {code === value && <CheckIcon className="text-brand-700" />}
            </button>
          </li>
        ))}
      </ul>
    </BottomSheet>
  );
}
