import { type ReactNode, useId, useRef } from "react";
import { ChevronDownIcon } from "../../icons";
import { Button } from "../controls/button";
import { FloatingOptionList } from "./floating-option-list";
import { listId, type OptionGroup, optionId } from "./option-list";
import { useActiveOption } from "./use-active-option";

interface OptionPickerProps {
  label: string;
  value: string;
  groups: readonly OptionGroup[];
  /** What else can be done with an option than choose it */
  action: { label: string; icon: ReactNode; run: (value: string) => void };
  /** Only for another one than `value` */
  onChoose: (value: string) => void;
  onClose: () => void;
}

/** A choice that opens at once, in the place of what it changes, and goes with its list. */
export function OptionPicker({ label, value, groups, action, onChoose, onClose }: OptionPickerProps) {
  const id = useId();
  const field = useRef<HTMLButtonElement>(null);
  const options = groups.flatMap((group) => group.options);
  const choose = (chosen: string) => {
    if (chosen !== value) onChoose(chosen);
    onClose();
  };
  const { active, onKeyDown } = useActiveOption(options, value, choose);
  const withAction = groups.map((group) => ({
    ...group,
    options: group.options.map((option) => ({
      ...option,
      end: (
        <Button
          type="button"
          variant="ghost"
          size="sm"
          aria-label={`${option.label}: ${action.label}`}
          tabIndex={option.value === active ? 0 : -1}
          className="[div:not(:hover,[data-active],:focus-within)>&]:opacity-0"
          onClick={(event) => {
            event.stopPropagation();
            action.run(option.value);
          }}
          onKeyDown={(event) => event.key !== "Escape" && event.stopPropagation()}
        >
          {action.icon}
          {action.label}
        </Button>
      ),
    })),
  }));
  return (
    <>
      <button
        ref={field}
        type="button"
        // biome-ignore lint/a11y/noAutofocus: it takes the place of the button that was pressed
        autoFocus
        role="combobox"
        aria-label={label}
        aria-haspopup="listbox"
        aria-expanded="true"
        aria-controls={listId(id)}
        aria-activedescendant={optionId(id, active)}
        className="ui-input flex items-center gap-2 text-left"
        onClick={onClose}
        onKeyDown={onKeyDown}
      >
        <span className="flex-1 truncate">{options.find((option) => option.value === value)?.label}</span>
        <ChevronDownIcon className="text-ink-500" />
      </button>
      <FloatingOptionList
        field={field}
        id={id}
        label={label}
        groups={withAction}
        value={value}
        active={active}
        onChoose={choose}
        onClose={onClose}
        className="max-h-80"
      />
    </>
  );
}
