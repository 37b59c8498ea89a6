import { clsx } from "clsx";
import type { ReactNode } from "react";

interface PhoneActionBarProps {
  label: string;
  children: ReactNode;
  className?: string;
}

/** Actions within reach of the thumb, for as long as their page keeps the layout of a phone. */
export function PhoneActionBar({ label, children, className }: PhoneActionBarProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset would group form fields
    <div
      role="group"
      aria-label={label}
      className={clsx(
        "sticky bottom-0 z-10 flex items-center gap-2 border-ink-200 border-t bg-surface px-4 py-2.5",
        className,
      )}
    >
      {children}
    </div>
  );
}
