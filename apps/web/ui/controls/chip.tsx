import { clsx } from "clsx";
import type { ComponentProps } from "react";

interface ChipProps extends ComponentProps<"button"> {
  "aria-pressed": boolean;
  /** In a bar of small controls */
  small?: boolean;
}

/** A filter to press; the pressed one is on. In a strip that scrolls, useScrollEdges keeps it in view. */
export function Chip({ small = false, className, ...rest }: ChipProps) {
  const isOn = rest["aria-pressed"];
  return (
    <button
      type="button"
      data-active={isOn}
      className={clsx(
        "inline-flex flex-none items-center gap-1.5 whitespace-nowrap rounded-pill border font-medium",
        small ? "h-8 px-3 text-xs" : "h-touch px-3.5",
        isOn ? "border-brand-600 bg-brand-soft text-brand-700" : "border-ink-300 bg-surface",
        className,
      )}
      {...rest}
    />
  );
}
