import type { ReactNode } from "react";

interface FormFieldProps {
  label: ReactNode;
  hint?: ReactNode;
  children: ReactNode;
}

/** Pressing the caption focuses the control. */
export function FormField({ label, hint, children }: FormFieldProps) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the control is the child
    <label className="flex min-w-0 flex-col gap-1.5">
      <span className="font-semibold leading-5">{label}</span>
      {children}
      {hint && <span className="text-ink-600 text-xs">{hint}</span>}
    </label>
  );
}
