import { clsx } from "clsx";
import { type ComponentProps, type ReactNode, type RefObject, useRef } from "react";
import { ChevronDownIcon } from "../../icons";
import { FormField } from "../controls/form-field";
import { TextInput } from "../controls/text-input";
import { usePopoverPosition } from "../floating/use-popover-position";
import { BodyLayer } from "../layers/body-layer";
import { useFloatingLayer } from "../layers/use-floating-layer";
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
  ...input
}: ComboFieldProps) {
  const field = useRef<HTMLInputElement>(null);
  return (
    <div className="relative min-w-0">
      <FormField label={label} labelHidden={labelHidden} error={error} status={status} small={small}>
        <span className="ui-select">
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
          <ChevronDownIcon />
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

interface FloatingOptionListProps extends OptionListProps {
  field: RefObject<HTMLElement | null>;
  above: boolean;
  onClose: () => void;
}

/** As wide as its field, where no scrolling box cuts it off. */
function FloatingOptionList({ field, above, onClose, className, ...options }: FloatingOptionListProps) {
  const list = useRef<HTMLDivElement>(null);
  const style = usePopoverPosition(true, field, list, {
    side: above ? "top" : "bottom",
    align: "start",
    keepsAnchorFree: true,
    matchAnchor: true,
  });
  useFloatingLayer(list, { trigger: field, onEscape: onClose, onPressOutside: onClose });
  return (
    <BodyLayer>
      <OptionList
        {...options}
        ref={list}
        className={clsx("ui-menu fixed z-(--layer)", className)}
        style={style}
      />
    </BodyLayer>
  );
}
