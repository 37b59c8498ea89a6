import { clsx } from "clsx";
import type { ComponentProps } from "react";

/** A pill of the recording bar: icons, a word or both; aria-pressed or aria-expanded give it the chosen look. */
export function ToolButton({ className, type = "button", ...rest }: ComponentProps<"button">) {
  return <button type={type} {...toolButtonLook(className)} {...rest} />;
}

/** For a link or a label that looks the same. */
export const toolButtonLook = (className?: string) => ({ className: clsx("ui-tool-button", className) });
