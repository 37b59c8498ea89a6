import { type ReactNode, useState } from "react";
import { ChevronDownIcon, LanguageGlobeIcon, SpinnerIcon } from "../../icons";
import { LanguageCombobox, languageName } from "../../languages";
import type { AppLocale } from "../../lib/locales";
import type { Translator } from "../../messages";
import { KeyboardTooltip, Popover, ToolButton } from "../../ui";

interface LanguagePickerProps {
  t: Translator<"common.live">;
  locale: AppLocale;
  /** Null: the service finds out what is spoken */
  value: string | null;
  onChange: (code: string | null) => void;
  /** Offers null */
  automatic?: boolean;
  excluded?: string;
  /** A change is being applied: presses have to wait, but the button keeps the focus */
  busy?: boolean;
  disabled?: boolean;
  /** What the button chooses */
  pickerLabel?: string;
  fieldLabel?: string;
  icon?: boolean;
  /** The language translated into stands out */
  tone?: "default" | "target";
  /** Shows the code, for a bar that holds two languages */
  short?: boolean;
  /** For an owner that opens it by itself */
  open?: boolean;
  onOpenChange?: (isOpen: boolean) => void;
  /** Why it was opened */
  notice?: ReactNode;
}

/** A language of the recording bar. */
export function LanguagePicker({
  t,
  locale,
  value,
  onChange,
  automatic = true,
  excluded,
  busy = false,
  disabled = false,
  pickerLabel = t("languagePicker"),
  fieldLabel = t("fieldLanguage"),
  icon = true,
  tone = "default",
  short = false,
  open,
  onOpenChange,
  notice,
}: LanguagePickerProps) {
  const [isOpenHere, setOpenHere] = useState(false);
  const isOpen = open ?? isOpenHere;
  const setOpen = (next: boolean) => {
    setOpenHere(next);
    onOpenChange?.(next);
  };

  const name = value === null ? t("languageAuto") : languageName(locale, value);
  const fullLabel = `${pickerLabel}: ${name}`;
  const shown = short ? (value?.toUpperCase() ?? t("languageAutoShort")) : name;
  return (
    <Popover
      open={isOpen}
      onClose={() => setOpen(false)}
      label={pickerLabel}
      trigger={
        <KeyboardTooltip label={isOpen ? null : short ? fullLabel : pickerLabel}>
          <ToolButton
            // Who speaks to the computer says what stands there.
            aria-label={`${shown} · ${short ? fullLabel : pickerLabel}`}
            aria-haspopup="dialog"
            aria-expanded={isOpen}
            disabled={disabled}
            aria-disabled={busy || undefined}
            onClick={busy ? undefined : () => setOpen(!isOpen)}
            className={tone === "target" ? "not-aria-disabled:text-brand-700" : undefined}
          >
            {icon &&
              (busy ? <SpinnerIcon size={18} className="animate-spin" /> : <LanguageGlobeIcon size={18} />)}
            {shown}
            <ChevronDownIcon size={14} />
          </ToolButton>
        </KeyboardTooltip>
      }
    >
      {notice && (
        <p role="status" className="phrase px-1 pb-2 text-warn-700 text-xs">
          {notice}
        </p>
      )}
      <LanguageCombobox
        label={fieldLabel}
        locale={locale}
        compact
        value={value ?? ""}
        automatic={automatic}
        automaticLabel={t("languageAuto")}
        excluded={excluded}
        onChange={(code) => {
          onChange(code || null);
          setOpen(false);
        }}
      />
    </Popover>
  );
}
