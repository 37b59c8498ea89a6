import { clsx } from "clsx";
import { type CSSProperties, type ReactNode, type Ref, useEffect } from "react";
import { CheckIcon } from "../../icons";

export interface Option {
  value: string;
  label: ReactNode;
  /** Stands under the label */
  hint?: ReactNode;
  /** Stands before the label */
  lead?: ReactNode;
  /** Stands at the end of the line */
  end?: ReactNode;
  /** Listed, but not to be chosen */
  disabled?: boolean;
}

export interface OptionGroup {
  title?: string;
  options: readonly Option[];
}

export interface OptionListProps {
  /** The id of the field it belongs to; list and options derive theirs from it */
  id: string;
  label: string;
  groups: readonly OptionGroup[];
  /** A list where several can be chosen */
  value: string | null | readonly string[];
  /** The one that the arrow keys have reached */
  active: string | null;
  /** Stands there when no group has an option */
  emptyText?: ReactNode;
  /** Below the options, where the list goes on or says how it stands */
  foot?: ReactNode;
  onChoose: (value: string) => void;
  ref?: Ref<HTMLDivElement>;
  className?: string;
  style?: CSSProperties;
}

export const listId = (fieldId: string) => `${fieldId}-list`;
export const optionId = (fieldId: string, value: string) => `${fieldId}-option-${value}`;

/** The open list of a field to choose from. The focus stays in the field. */
export function OptionList({
  id,
  label,
  groups,
  value,
  active,
  emptyText,
  foot,
  onChoose,
  className,
  ...box
}: OptionListProps) {
  useEffect(() => {
    if (active !== null) document.getElementById(optionId(id, active))?.scrollIntoView({ block: "nearest" });
  }, [id, active]);

  const isMultiple = typeof value === "object" && value !== null;
  const isChosen = (own: string) => (isMultiple ? value.includes(own) : own === value);
  const filled = groups.filter(({ options }) => options.length > 0);
  const option = ({ value: own, label: text, hint, lead, end, disabled }: Option) => (
    <div
      key={own}
      id={optionId(id, own)}
      role="option"
      tabIndex={-1}
      aria-selected={isChosen(own)}
      aria-disabled={disabled}
      data-active={own === active || undefined}
      onClick={() => !disabled && onChoose(own)}
      onKeyDown={(event) => {
        if (!disabled && (event.key === "Enter" || event.key === " ")) onChoose(own);
      }}
      className="ui-menu-row"
    >
      {lead && <span className="ui-menu-lead">{lead}</span>}
      <span className="wrap-anywhere min-w-0 flex-1">
        {text}
        {hint && <small>{hint}</small>}
      </span>
      {end}
      {isChosen(own) && <CheckIcon className="text-brand-600" />}
    </div>
  );
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only leaves the focus where it is
    <div
      onMouseDown={(event) => event.preventDefault()}
      className={clsx("overflow-y-auto overscroll-contain", className)}
      {...box}
    >
      <div id={listId(id)} role="listbox" aria-label={label} aria-multiselectable={isMultiple || undefined}>
        {filled.map(({ title, options }) =>
          title ? (
            // biome-ignore lint/a11y/useSemanticElements: a fieldset would group form fields
            <div key={title} role="group" aria-label={title}>
              <div aria-hidden="true" className="px-2.5 pt-2 pb-1 font-semibold text-ink-600 text-xs">
                {title}
              </div>
              {options.map(option)}
            </div>
          ) : (
            options.map(option)
          ),
        )}
        {filled.length === 0 && emptyText && (
          <p role="status" className="phrase px-2.5 py-3 text-ink-600">
            {emptyText}
          </p>
        )}
      </div>
      {foot}
    </div>
  );
}
