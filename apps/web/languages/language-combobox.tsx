import { clsx } from "clsx";
import { type KeyboardEvent, useId, useMemo, useRef, useState } from "react";
import { ChevronDownIcon } from "../icons";
import type { AppLocale } from "../lib/locales";
import { FormField, TextInput } from "../ui";
import { FloatingLanguageOptions } from "./floating-language-options";
import { LanguageOptions, optionId } from "./language-options";
import { languagePickerCopy } from "./language-picker-copy";
import { foldForSearch, languageDisplayName } from "./language-text";
import { languageOptions, translationLanguageOptionsFor } from "./translation-languages";

interface LanguageComboboxProps {
  label: string;
  locale: AppLocale;
  /** A language code, or "" for automatic recognition */
  value: string;
  onChange: (code: string) => void;
  /** Listed, but not to be chosen */
  excluded?: string;
  /** Restricts the list to these codes */
  only?: readonly string[];
  /** Offers automatic recognition */
  automatic?: boolean;
  automaticLabel?: string;
  /** Short names, without the native ones */
  compact?: boolean;
  /** Lets the list of a compact picker float too */
  overlay?: boolean;
  inSheet?: boolean;
  above?: boolean;
  short?: boolean;
  autoFocus?: boolean;
  openOnFocus?: boolean;
  emphasized?: boolean;
  disabled?: boolean;
  errorId?: string;
}

/** Finds a language by any of its names. */
export function LanguageCombobox({
  label,
  locale,
  value,
  onChange,
  excluded,
  only,
  automatic = false,
  automaticLabel = languagePickerCopy[locale].auto,
  compact = false,
  overlay = false,
  inSheet = false,
  above = false,
  short = false,
  autoFocus = false,
  openOnFocus = true,
  emphasized = false,
  disabled = false,
  errorId,
}: LanguageComboboxProps) {
  const copy = languagePickerCopy[locale];
  const id = useId();
  const field = useRef<HTMLInputElement>(null);
  const [isOpen, setOpen] = useState(false);
  const [query, setQuery] = useState("");
  const [active, setActive] = useState<string | null>(null);

  const options = useMemo(() => {
    const all = compact
      ? translationLanguageOptionsFor(locale, copy.languagePrefix)
      : languageOptions(locale);
    return only ? all.filter(({ code }) => only.includes(code)) : all;
  }, [compact, locale, copy, only]);

  const wanted = foldForSearch(query);
  const matches = options.filter(({ code, name, nativeName }) =>
    foldForSearch(`${code} ${name} ${nativeName}`).includes(wanted),
  );
  const showsAutomatic = automatic && foldForSearch(automaticLabel).includes(wanted);
  const choices = [
    ...(showsAutomatic ? [""] : []),
    ...matches.map(({ code }) => code).filter((code) => code !== excluded),
  ];

  const selected = options.find(({ code }) => code === value);
  const closedText =
    value === "" && automatic
      ? automaticLabel
      : selected && (compact ? selected.name : languageDisplayName(selected.name, selected.nativeName));

  const open = () => {
    if (!disabled) setOpen(true);
  };
  const close = () => {
    setOpen(false);
    setQuery("");
    setActive(null);
  };
  const choose = (code: string) => {
    if (disabled || (excluded !== undefined && code === excluded)) return;
    onChange(code);
    close();
  };
  const move = (step: 1 | -1) => {
    open();
    const from = active === null ? (step === 1 ? -1 : 0) : choices.indexOf(active);
    const next = choices.at((from + step) % choices.length);
    if (next !== undefined) setActive(next);
  };

  const onKeyDown = (event: KeyboardEvent) => {
    if (event.nativeEvent.isComposing) return;
    if (event.key === "ArrowDown" || event.key === "ArrowUp") {
      event.preventDefault();
      move(event.key === "ArrowDown" ? 1 : -1);
    } else if (!isOpen) {
      // What is typed is searched for; it must not be added to the language that the field shows.
      if (isTyping(event)) open();
    } else if (event.key === "Enter") {
      event.preventDefault();
      if (active !== null) choose(active);
    } else if (event.key === "Escape") {
      event.preventDefault();
      event.stopPropagation();
      close();
    } else if (event.key === "Tab") {
      close();
    }
  };

  const floats = !inSheet && (!compact || overlay);
  const list = {
    id,
    label,
    copy,
    options: matches,
    automaticLabel: showsAutomatic ? automaticLabel : null,
    value,
    active,
    excluded,
    compact,
    onChoose: choose,
    className: clsx(
      short ? "max-h-52" : "max-h-60",
      !floats && "mt-1",
      inSheet && "**:[[role=option]]:min-h-row",
    ),
  };
  return (
    <div className="relative">
      <FormField label={label}>
        <span className="ui-select">
          <TextInput
            ref={field}
            role="combobox"
            aria-expanded={isOpen}
            aria-controls={`${id}-list`}
            aria-autocomplete="list"
            aria-activedescendant={isOpen && active !== null ? optionId(id, active) : undefined}
            aria-invalid={errorId ? true : undefined}
            aria-describedby={errorId}
            autoComplete="off"
            autoFocus={autoFocus && !disabled}
            disabled={disabled}
            placeholder={isOpen ? copy.search : undefined}
            value={isOpen ? query : (closedText ?? "")}
            className={clsx(emphasized && "border-brand-600 ring-1 ring-brand-600")}
            onFocus={openOnFocus ? open : undefined}
            onClick={open}
            onBlur={close}
            onChange={(event) => {
              setQuery(event.target.value);
              setActive(null);
              open();
            }}
            onKeyDown={onKeyDown}
          />
          <ChevronDownIcon />
        </span>
      </FormField>
      {isOpen &&
        (floats ? (
          <FloatingLanguageOptions field={field} above={above} onClose={close} {...list} />
        ) : (
          <LanguageOptions {...list} />
        ))}
    </div>
  );
}

/** Input methods announce themselves with "Process". */
const isTyping = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) =>
  /^(.|Dead|Process|Backspace|Delete)$/u.test(key) && !ctrlKey && !metaKey && !altKey;
