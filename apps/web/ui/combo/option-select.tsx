import { type KeyboardEvent, type ReactNode, useId, useRef, useState } from "react";
import { ChevronDownIcon } from "../../icons";
import { FloatingOptionList } from "./floating-option-list";
import { listId, type OptionGroup, optionId } from "./option-list";
import { useActiveOption } from "./use-active-option";

interface OptionSelectProps {
  /** With what is chosen now, since that is more than a word */
  label: string;
  listLabel: string;
  value: string;
  groups: readonly OptionGroup[];
  disabled?: boolean;
  /** Only for another one than `value` */
  onChoose: (value: string) => void;
  /** How the chosen one is shown */
  children: ReactNode;
}

/** One of a few that need more than a word each. */
export function OptionSelect({
  label,
  listLabel,
  value,
  groups,
  disabled = false,
  onChoose,
  children,
}: OptionSelectProps) {
  const id = useId();
  const field = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  if (isOpen && disabled) setOpen(false);
  const choose = (chosen: string) => {
    setOpen(false);
    if (chosen !== value) onChoose(chosen);
  };
  const options = groups.flatMap((group) => group.options);
  const { active, setActive, onKeyDown } = useActiveOption(options, value, choose);
  const open = () => {
    setActive(value);
    setOpen(true);
  };
  const onClosedKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "ArrowDown" && event.key !== "ArrowUp") return;
    event.preventDefault();
    open();
  };
  return (
    <>
      <button
        ref={field}
        type="button"
        role="combobox"
        aria-label={label}
        aria-haspopup="listbox"
        aria-expanded={isOpen}
        aria-controls={listId(id)}
        aria-activedescendant={isOpen ? optionId(id, active) : undefined}
        disabled={disabled}
        className="ui-input flex h-auto items-center gap-2.5 py-1.5 pr-3 pl-1.5 text-left"
        onBlur={() => setOpen(false)}
        onClick={() => (isOpen ? setOpen(false) : open())}
        onKeyDown={isOpen ? onKeyDown : onClosedKeyDown}
      >
        <span className="min-w-0 flex-1">{children}</span>
        <ChevronDownIcon className="text-ink-500" />
      </button>
      {isOpen && (
        <FloatingOptionList
          field={field}
          id={id}
          label={listLabel}
          groups={groups}
          value={value}
          active={active}
          onChoose={choose}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}
