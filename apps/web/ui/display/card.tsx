import { clsx } from "clsx";
import type { ComponentProps } from "react";

interface CardProps extends ComponentProps<"div"> {
  /** Neither border nor shadow */
  flat?: boolean;
  /** The whole card can be pressed */
  interactive?: boolean;
}

export function Card({ flat = false, interactive = false, className, ...rest }: CardProps) {
  return (
    <div
      className={clsx(
        "rounded-card border bg-surface",
        flat ? "border-transparent" : "border-ink-200 shadow-card",
        interactive && "transition-[border-color,box-shadow] hover:border-brand-200 hover:shadow-pop",
        className,
      )}
      {...rest}
    />
  );
}
