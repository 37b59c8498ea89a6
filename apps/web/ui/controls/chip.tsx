import { clsx } from "clsx";
import type { ComponentProps } from "react";

/** A filter to press; the pressed one is on. In a strip that scrolls, useScrollEdges keeps it in view. */
export function Chip({ className, ...rest }: ComponentProps<"button"> & { "aria-pressed": boolean }) {
  const isOn = rest["aria-pressed"];
  return (
    <button
      type="button"
      data-active={isOn}
      className={clsx(
        "inline-flex h-touch flex-none items-center gap-1.5 whitespace-nowrap rounded-pill border px-3.5 font-medium",
        isOn ? "border-brand-600 bg-brand-soft text-brand-700" : "border-ink-300 bg-surface",
        className,
      )}
      {...rest}
    />
  );
}
