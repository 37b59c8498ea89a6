import { clsx } from "clsx";
import type { ComponentProps, MouseEvent } from "react";

export const BUTTON_VARIANTS = [
  "primary",
  "default",
  "ghost",
  "danger",
  "dangerSolid",
  "inverse",
  "onDark",
  "edit",
  "editOutline",
  "draft",
  "preview",
  "locked",
] as const;
export const BUTTON_SIZES = ["sm", "md", "lg"] as const;

export interface ButtonLook {
  variant?: (typeof BUTTON_VARIANTS)[number];
  size?: (typeof BUTTON_SIZES)[number];
  className?: string;
}

/** The attributes that make a link look like a button: <AppLink {...buttonLook({ variant: "primary" })} />. */
export function buttonLook({ variant = "default", size = "md", className }: ButtonLook) {
  return { className: clsx("ui-button", className), "data-variant": variant, "data-size": size };
}

export interface ButtonProps extends ButtonLook, ComponentProps<"button"> {
  /** Its work is under way: it ignores presses, but keeps the focus that a disabled button would lose */
  busy?: boolean;
}

/** Without a type it submits the form around it, like the native button. */
export function Button({ variant, size, className, busy = false, onClick, ...rest }: ButtonProps) {
  return (
    <button
      {...buttonLook({ variant, size, className })}
      aria-disabled={busy || undefined}
      onClick={busy ? ignore : onClick}
      {...rest}
    />
  );
}

const ignore = (event: MouseEvent) => event.preventDefault();
