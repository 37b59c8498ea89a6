import { clsx } from "clsx";
import { ChevronDownIcon, GlobeIcon } from "../icons";
import { type AppLocale, appLocales } from "../lib/locales";
import { useTranslations } from "../messages";
import { MenuRowContent, menuRowLook, toolButtonLook } from "../ui";

interface Props {
  locale: AppLocale;
  onChange: (locale: AppLocale) => void;
  variant?: "icon" | "menu";
  tone?: "default" | "onDark";
}

/** A native select lies over the whole control, so that the platform's own picker opens. */
export function LocaleSwitcher({ locale, onChange, variant = "icon", tone = "default" }: Props) {
  const t = useTranslations("settings");
  const label = t("localeLabel");
  const current = t(`locale.${locale}`);
  const className = clsx(
    "relative has-focus-visible:outline-2 has-focus-visible:outline-brand-600",
    tone === "onDark" && "text-white",
  );
  return (
    <label
      title={`${label}: ${current}`}
      {...(variant === "menu" ? menuRowLook({ className }) : toolButtonLook(className))}
    >
      {variant === "menu" ? (
        <MenuRowContent lead={<GlobeIcon size={20} />} hint={current}>
          {label}
        </MenuRowContent>
      ) : (
        <>
          <GlobeIcon size={20} />
          <ChevronDownIcon size={14} />
        </>
      )}
      <select
        aria-label={label}
        value={locale}
        onChange={(event) => onChange(event.target.value as AppLocale)}
        className="absolute inset-0 w-full cursor-pointer opacity-0"
      >
        {appLocales.map((code) => (
          <option key={code} value={code} lang={code}>
            {t(`locale.${code}`)}
          </option>
        ))}
      </select>
    </label>
  );
}
