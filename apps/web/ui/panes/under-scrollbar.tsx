import { clsx } from "clsx";
import type { ReactNode } from "react";

interface UnderScrollbarProps {
  /** For both elements, to do without them in some windows */
  className?: string;
  children: ReactNode;
}

/**
 * Lists that reach both edges of a `scroller-0`. The bar lies over their last few pixels, as if it weren't there; without
 * the outer element, which cuts them off, the focus could scroll sideways.
 */
export const UnderScrollbar = ({ className, children }: UnderScrollbarProps) => (
  <div className={clsx("overflow-x-clip", className)}>
    <div className={clsx("-mr-scrollbar", className)}>{children}</div>
  </div>
);
