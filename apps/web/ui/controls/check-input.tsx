import { clsx } from "clsx";
import type { ComponentProps, ReactNode } from "react";

interface CheckInputProps extends Omit<ComponentProps<"input">, "type"> {
  type: "checkbox" | "radio";
  label?: ReactNode;
  description?: ReactNode;
  /** A row is a choice of its own with a border, to be pressed anywhere */
  layout?: "inline" | "row";
}

export function CheckInput({
  type,
  label,
  description,
  layout = "inline",
  className,
  ...rest
}: CheckInputProps) {
  if (!label) return <input type={type} className={clsx("ui-check-input", className)} {...rest} />;
  return (
    <label className={clsx("ui-check", className)} data-layout={layout}>
      <input type={type} className="ui-check-input" {...rest} />
      <span className="min-w-0 wrap-anywhere">
        {label}
        {description && <small>{description}</small>}
      </span>
    </label>
  );
}

export const Checkbox = (props: Omit<CheckInputProps, "type">) => <CheckInput type="checkbox" {...props} />;

export const RadioButton = (props: Omit<CheckInputProps, "type">) => <CheckInput type="radio" {...props} />;
