import { clsx } from "clsx";
import type { ComponentProps } from "react";

/** Paper on the desk: the ground of tables, lists and documents. */
export function Panel({ className, ...rest }: ComponentProps<"div">) {
  return <div className={clsx("rounded-card bg-surface shadow-card", className)} {...rest} />;
}
