import { clsx } from "clsx";
import type { ComponentProps } from "react";

interface IconButtonLook {
  /** The accessible name, shown as the native tip too */
  label: string;
  size?: "sm" | "md" | "lg";
  className?: string;
}

/** A square button that holds one icon; aria-pressed or aria-expanded give it the chosen look. */
export function IconButton({
  label,
  size,
  className,
  type = "button",
  ...rest
}: IconButtonLook & ComponentProps<"button">) {
  return <button type={type} {...iconButtonLook({ label, size, className })} {...rest} />;
}

/** For a link that looks and is named the same. */
export const iconButtonLook = ({ label, size = "md", className }: IconButtonLook) => ({
  className: clsx("ui-icon-button", className),
  "aria-label": label,
  title: label,
  "data-size": size,
});
