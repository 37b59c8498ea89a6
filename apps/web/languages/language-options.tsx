import { clsx } from "clsx";
import { type CSSProperties, type ReactNode, type Ref, useEffect } from "react";
import { CheckIcon } from "../icons";
import type { LanguagePickerCopy } from "./language-picker-copy";
import type { LanguageOption } from "./translation-languages";

export interface LanguageOptionsProps {
  /** The id of the picker; list and options derive theirs from it */
  id: string;
  label: string;
  copy: LanguagePickerCopy;
  options: readonly LanguageOption[];
  /** Null when automatic recognition isn't offered */
  automaticLabel: string | null;
  value: string;
  /** The one that the arrow keys have reached */
  active: string | null;
  excluded?: string;
  compact: boolean;
  onChoose: (code: string) => void;
  ref?: Ref<HTMLDivElement>;
  className?: string;
  style?: CSSProperties;
}

export const optionId = (pickerId: string, code: string) => `${pickerId}-option-${code || "auto"}`;

/** The open list of a language picker. The focus stays in the picker's field. */
export function LanguageOptions({
  id,
  label,
  copy,
  options,
  automaticLabel,
  value,
  active,
  excluded,
  compact,
  onChoose,
  className,
  ...box
}: LanguageOptionsProps) {
  useEffect(() => {
    if (active !== null) document.getElementById(optionId(id, active))?.scrollIntoView({ block: "nearest" });
  }, [id, active]);

  const option = (code: string, name: string, nativeName = name) => (
    <Option
      key={code}
      id={optionId(id, code)}
      isSelected={code === value}
      isActive={code === active}
      isExcluded={excluded !== undefined && code === excluded}
      onChoose={() => onChoose(code)}
    >
      {name}
      {!compact && nativeName !== name && (
        <small dir="auto" lang={code}>
          {nativeName}
        </small>
      )}
    </Option>
  );
  const groups = [
    { title: compact ? copy.compactPriority : copy.priority, members: options.filter((o) => o.priority) },
    { title: copy.rest, members: options.filter((o) => !o.priority) },
  ];

  return (
    <div
      id={`${id}-list`}
      role="listbox"
      aria-label={label}
      onMouseDown={(event) => event.preventDefault()}
      className={clsx("overflow-y-auto overscroll-contain", className)}
      {...box}
    >
      {automaticLabel !== null && option("", automaticLabel)}
      {groups.map(
        ({ title, members }) =>
          members.length > 0 && (
            // biome-ignore lint/a11y/useSemanticElements: a fieldset would group form fields
            <div key={title} role="group" aria-label={title}>
              <div aria-hidden="true" className="px-2.5 pt-2 pb-1 font-semibold text-ink-600 text-xs">
                {title}
              </div>
              {members.map(({ code, name, nativeName }) => option(code, name, nativeName))}
            </div>
          ),
      )}
      {options.length === 0 && automaticLabel === null && (
        <p role="status" className="phrase px-2.5 py-3 text-ink-600">
          {copy.noResults}
        </p>
      )}
    </div>
  );
}

interface OptionProps {
  id: string;
  isSelected: boolean;
  isActive: boolean;
  isExcluded: boolean;
  onChoose: () => void;
  children: ReactNode;
}

const Option = ({ id, isSelected, isActive, isExcluded, onChoose, children }: OptionProps) => (
  <div
    id={id}
    role="option"
    tabIndex={-1}
    aria-selected={isSelected}
    aria-disabled={isExcluded || undefined}
    data-active={isActive || undefined}
    onClick={onChoose}
    onKeyDown={(event) => {
      if (event.key === "Enter" || event.key === " ") onChoose();
    }}
    className="ui-menu-row"
  >
    <span className="min-w-0 flex-1">{children}</span>
    {isSelected && <CheckIcon className="text-brand-600" />}
  </div>
);
