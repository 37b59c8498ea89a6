import { type KeyboardEvent, type ReactNode, useId, useState } from "react";
import { isComposing } from "../../lib/is-composing";
import { searchKey } from "../../lib/search-key";
import { ComboField } from "./combo-field";

export interface ComboOption {
  value: string;
  label: string;
  /** Stands at the end of the line */
  end?: ReactNode;
}

/** A line under a field */
export interface FieldNote {
  text: ReactNode;
  failed: boolean;
}

interface ComboBoxProps {
  label: string;
  /** Of the chosen option */
  value: string | null;
  /** What stands in the box */
  inputValue: string;
  options: readonly ComboOption[];
  disabled?: boolean;
  invalid?: boolean;
  /** What is wrong, while it is invalid */
  message?: ReactNode;
  note?: FieldNote | null;
  placeholder?: string;
  emptyText?: ReactNode;
  /** Takes what no option offers too */
  allowCustomValue?: boolean;
  /** Off when the owner asks the service for the options that match */
  filterLocally?: boolean;
  /** Nothing is listed before something is typed */
  search?: boolean;
  /** For rows of small controls */
  small?: boolean;
  onInputValue: (text: string) => void;
  onChoose: (option: ComboOption) => void;
  /** What was typed is meant as the value */
  onCommit?: (text: string) => void;
  onFocus?: () => void;
  onBlur?: (text: string) => void;
}

/** Finds one of many by typing. */
export function ComboBox({
  label,
  value,
  inputValue,
  options,
  disabled,
  invalid = false,
  message,
  note,
  placeholder,
  emptyText,
  allowCustomValue = false,
  filterLocally = true,
  search = false,
  small = false,
  onInputValue,
  onChoose,
  onCommit,
  onFocus,
  onBlur,
}: ComboBoxProps) {
  const id = useId();
  const [isOpen, setOpen] = useState(false);
  const [active, setActive] = useState<string | null>(null);

  const matching = (text: string) => {
    const wanted = searchKey(text);
    if (!filterLocally || wanted === "") return options;
    return options.filter((option) =>
      [option.label, option.value].some((own) => searchKey(own).includes(wanted)),
    );
  };
  const shown = matching(inputValue);

  const close = () => {
    setOpen(false);
    setActive(null);
  };
  const begin = () => {
    setOpen(true);
    onFocus?.();
  };
  const choose = (chosen: string) => {
    const option = options.find((candidate) => candidate.value === chosen);
    if (option) onChoose(option);
    close();
  };
  const move = (step: 1 | -1) => {
    setOpen(true);
    const next = shown.findIndex((option) => option.value === active) + step;
    setActive(shown[Math.max(0, Math.min(next, shown.length - 1))]?.value ?? null);
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (isComposing(event.nativeEvent)) return;
    if (event.key === "ArrowDown" || event.key === "ArrowUp") {
      event.preventDefault();
      move(event.key === "ArrowDown" ? 1 : -1);
    } else if (event.key === "Escape" && isOpen) {
      // A dialog around it stays.
      event.preventDefault();
      event.stopPropagation();
      close();
    } else if (event.key === "Enter") {
      if (isOpen && active !== null) {
        event.preventDefault();
        choose(active);
      } else if (allowCustomValue) onCommit?.(inputValue);
    }
  };

  return (
    <ComboField
      label={label}
      search={search}
      small={small}
      controlSize={small ? "sm" : "md"}
      className={small ? "max-sm:h-touch" : undefined}
      isOpen={isOpen && !disabled && !(search && inputValue.trim() === "")}
      onClose={close}
      list={{
        id,
        groups: [{ options: shown }],
        value,
        active,
        emptyText,
        onChoose: choose,
        className: "max-h-60",
      }}
      error={invalid ? message : undefined}
      status={note === undefined ? undefined : <Note note={note} />}
      aria-invalid={invalid || undefined}
      disabled={disabled}
      placeholder={placeholder}
      value={inputValue}
      onFocus={begin}
      // After a choice the focus is still there, and a press begins anew.
      onClick={() => !isOpen && begin()}
      onChange={(event) => {
        const text = event.target.value;
        onInputValue(text);
        setOpen(true);
        setActive(matching(text)[0]?.value ?? null);
      }}
      onBlur={() => {
        close();
        if (allowCustomValue) onCommit?.(inputValue);
        else onBlur?.(inputValue);
      }}
      onKeyDown={onKeyDown}
    />
  );
}

/** A failure to load or save; the value itself may be right, so the field isn't marked. */
const Note = ({ note }: { note: FieldNote | null }) =>
  note?.failed ? (
    <span role="alert" className="text-danger-600">
      {note.text}
    </span>
  ) : (
    note?.text
  );
