import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { useLocale } from "use-intl";
import { TextInput } from "./text-input";

/** Takes and gives days as YYYY-MM-DD, or nothing. */
export function DateInput({ className, ...rest }: Omit<ComponentProps<typeof TextInput>, "type" | "lang">) {
  // The field shows day, month and year in the order of its own language.
  return <TextInput type="date" lang={useLocale()} className={clsx("num", className)} {...rest} />;
}
