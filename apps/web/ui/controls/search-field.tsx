import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { SearchIcon } from "../../icons";
import { isComposing } from "../../lib/is-composing";
import { TextInput } from "./text-input";

interface SearchFieldProps extends Omit<ComponentProps<typeof TextInput>, "type" | "controlSize"> {
  /** The accessible name, and the placeholder when none is given */
  label: string;
  wrapperClassName?: string;
}

export function SearchField({
  label,
  placeholder = label,
  className,
  wrapperClassName = "w-full sm:w-72",
  onKeyDown,
  ...rest
}: SearchFieldProps) {
  return (
    <span className={clsx("ui-search", wrapperClassName)}>
      <SearchIcon />
      <TextInput
        type="search"
        controlSize="sm"
        aria-label={label}
        placeholder={placeholder}
        className={clsx("max-sm:h-touch", className)}
        onKeyDown={(event) => {
          // Browsers empty the field with this key, also where it only takes back the word that is being converted.
          if (event.key === "Escape" && isComposing(event.nativeEvent)) event.preventDefault();
          onKeyDown?.(event);
        }}
        {...rest}
      />
    </span>
  );
}
