import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { useFieldNotes } from "./form-field";

export function TextArea({ className, ...rest }: ComponentProps<"textarea">) {
  return <textarea className={clsx("ui-input", className)} {...rest} {...useFieldNotes(rest)} />;
}
