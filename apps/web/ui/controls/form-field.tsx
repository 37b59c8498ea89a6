import { clsx } from "clsx";
import type { ReactNode } from "react";

interface FormFieldProps {
  label: ReactNode;
  hint?: ReactNode;
  /** A quiet caption, for rows of small controls */
  small?: boolean;
  children: ReactNode;
}

/** Pressing the caption focuses the control. */
export function FormField({ label, hint, small = false, children }: FormFieldProps) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the control is the child
    <label className={clsx("flex min-w-0 flex-col", small ? "gap-1" : "gap-1.5")}>
      <span className={small ? "text-ink-600 text-xs" : "font-semibold leading-5"}>{label}</span>
      {children}
      {hint && <span className="text-ink-600 text-xs">{hint}</span>}
    </label>
  );
}
