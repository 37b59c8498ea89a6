import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { useFieldNotes } from "./form-field";

export const CONTROL_SIZES = ["md", "sm"] as const;
export type ControlSize = (typeof CONTROL_SIZES)[number];

interface TextInputProps extends ComponentProps<"input"> {
  controlSize?: ControlSize;
}

export function TextInput({ controlSize = "md", className, ...rest }: TextInputProps) {
  return (
    <input
      data-size={controlSize}
      className={clsx("ui-input", className)}
      {...rest}
      {...useFieldNotes(rest)}
    />
  );
}
