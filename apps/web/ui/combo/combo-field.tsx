import { clsx } from "clsx";
import { type ComponentProps, type ReactNode, useRef } from "react";
import { ChevronDownIcon, SearchIcon } from "../../icons";
import { FormField } from "../controls/form-field";
import { TextInput } from "../controls/text-input";
import { FloatingOptionList } from "./floating-option-list";
import { listId, OptionList, type OptionListProps, optionId } from "./option-list";

interface ComboFieldProps extends Omit<ComponentProps<typeof TextInput>, "list" | "ref"> {
  label: string;
  labelHidden?: boolean;
  isOpen: boolean;
  onClose: () => void;
  list: Omit<OptionListProps, "label" | "ref" | "style">;
  /** Over the content, or in its flow as in a sheet */
  listFloats?: boolean;
  listAbove?: boolean;
  error?: ReactNode;
  status?: ReactNode;
  /** A quiet caption */
  small?: boolean;
  /** Nothing is listed before something is typed */
  search?: boolean;
}

/** A text field with a list of what it may hold. What is typed and chosen is up to its owner. */
export function ComboField({
  label,
  labelHidden,
  isOpen,
  onClose,
  list,
  listFloats = true,
  listAbove = false,
  error,
  status,
  small,
  search = false,
  ...input
}: ComboFieldProps) {
  const field = useRef<HTMLInputElement>(null);
  return (
    <div className="relative min-w-0">
      <FormField label={label} labelHidden={labelHidden} error={error} status={status} small={small}>
        <span className={search ? "ui-search" : "ui-select"}>
          <TextInput
            ref={field}
            role="combobox"
            aria-expanded={isOpen}
            aria-controls={listId(list.id)}
            aria-autocomplete="list"
            aria-activedescendant={
              isOpen && list.active !== null ? optionId(list.id, list.active) : undefined
            }
            autoComplete="off"
            {...input}
          />
          {search ? <SearchIcon /> : <ChevronDownIcon />}
        </span>
      </FormField>
      {isOpen &&
        (listFloats ? (
          <FloatingOptionList field={field} above={listAbove} onClose={onClose} label={label} {...list} />
        ) : (
          <OptionList label={label} {...list} className={clsx("mt-1", list.className)} />
        ))}
    </div>
  );
}
