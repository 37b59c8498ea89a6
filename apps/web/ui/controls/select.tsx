import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { ChevronDownIcon } from "../../icons";
import { useFieldNotes } from "./form-field";
import type { ControlSize } from "./text-input";

interface SelectProps extends ComponentProps<"select"> {
  controlSize?: ControlSize;
}

export function Select({ controlSize = "md", className, ...rest }: SelectProps) {
  return (
    <span className="ui-select">
      <select
        data-size={controlSize}
        className={clsx("ui-input", className)}
        {...rest}
        {...useFieldNotes(rest)}
      />
      <ChevronDownIcon />
    </span>
  );
}
