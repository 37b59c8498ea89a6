import { clsx } from "clsx";
import { useMemo } from "react";
import { useLocale } from "use-intl";
import { languageOptions } from "../languages";
import { useTranslations } from "../messages";
import { Select } from "../ui";

interface LanguageSelectProps {
  value: string;
  onChange: (code: string) => void;
  className?: string;
}

/** What a term's translation is written in */
export function LanguageSelect({ value, onChange, className }: LanguageSelectProps) {
  const t = useTranslations("common.glossary");
  const locale = useLocale();
  const languages = useMemo(() => languageOptions(locale), [locale]);
  return (
    <span className={clsx("flex-none", className)}>
      <Select
        controlSize="sm"
        className="w-full max-sm:h-touch"
        aria-label={t("fieldTranslationLanguage")}
        value={value}
        onChange={({ target }) => onChange(target.value)}
      >
        {languages.map(({ code, name }) => (
          <option key={code} value={code}>
            {name}
          </option>
        ))}
      </Select>
    </span>
  );
}
