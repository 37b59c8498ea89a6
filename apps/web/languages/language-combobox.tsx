import { clsx } from "clsx";
import { type KeyboardEvent, useId, useMemo, useState } from "react";
import { isComposing } from "../lib/is-composing";
import type { AppLocale } from "../lib/locales";
import { languagePickerCopy } from "../messages/language-picker-copy";
import { ComboField, type OptionGroup } from "../ui";
import { foldForSearch, languageDisplayName } from "./language-text";
import { type LanguageOption, languageOptions, translationLanguageOptionsFor } from "./translation-languages";

interface LanguageComboboxProps {
  label: string;
  /** A heading says it already. */
  labelHidden?: boolean;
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
  /** The only field of a sheet, which has its name as the title */
  inSheet?: boolean;
  above?: boolean;
  short?: boolean;
  /** A quiet caption */
  small?: boolean;
  autoFocus?: boolean;
  openOnFocus?: boolean;
  emphasized?: boolean;
  disabled?: boolean;
  errorId?: string;
}

/** Finds a language by any of its names. */
export function LanguageCombobox({
  label,
  labelHidden = false,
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
  small = false,
  autoFocus = false,
  openOnFocus = true,
  emphasized = false,
  disabled = false,
  errorId,
}: LanguageComboboxProps) {
  const copy = languagePickerCopy[locale];
  const listFloats = !inSheet && (!compact || overlay);
  const id = useId();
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
    if (isComposing(event.nativeEvent)) return;
    if (event.key === "ArrowDown" || event.key === "ArrowUp") {
      event.preventDefault();
      move(event.key === "ArrowDown" ? 1 : -1);
    } else if (!isOpen) {
      // What is typed is searched for; it must not be added to the language that the field shows.
      if (isTyping(event)) open();
    } else if (event.key === "Enter") {
      event.preventDefault();
      // Whoever has typed a name means what stands first.
      const meant = active ?? (wanted ? choices[0] : null);
      if (meant !== null && meant !== undefined) choose(meant);
    } else if (event.key === "Escape") {
      close();
      // A panel that holds the list itself was opened for it, and goes with it.
      if (!listFloats) return;
      event.preventDefault();
      event.stopPropagation();
    } else if (event.key === "Tab") {
      close();
    }
  };

  const option = ({ code, name, nativeName }: LanguageOption) => ({
    value: code,
    label: name,
    disabled: code === excluded,
    hint: !compact && nativeName !== name && (
      <span dir="auto" lang={code}>
        {nativeName}
      </span>
    ),
  });
  const groups: OptionGroup[] = [
    { options: showsAutomatic ? [{ value: AUTOMATIC, label: automaticLabel }] : [] },
    {
      title: compact ? copy.compactPriority : copy.priority,
      options: matches.filter(({ priority }) => priority).map(option),
    },
    { title: copy.rest, options: matches.filter(({ priority }) => !priority).map(option) },
  ];
  return (
    <ComboField
      label={label}
      labelHidden={labelHidden || inSheet}
      isOpen={isOpen}
      onClose={close}
      list={{
        id,
        groups,
        value: value || AUTOMATIC,
        active: active === "" ? AUTOMATIC : active,
        emptyText: copy.noResults,
        onChoose: (chosen) => choose(chosen === AUTOMATIC ? "" : chosen),
        className: clsx(short ? "max-h-52" : "max-h-60", inSheet && "**:[[role=option]]:min-h-row"),
      }}
      small={small}
      listFloats={listFloats}
      listAbove={above}
      aria-invalid={errorId ? true : undefined}
      aria-describedby={errorId}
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
  );
}

/** Stands in the list for automatic recognition, which has no code */
const AUTOMATIC = "auto";

/** Input methods announce themselves with "Process". */
const isTyping = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) =>
  /^(.|Dead|Process|Backspace|Delete)$/u.test(key) && !ctrlKey && !metaKey && !altKey;
