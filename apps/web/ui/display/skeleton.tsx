import { clsx } from "clsx";

/** A block in the shape of what comes; className gives its size. */
export function Skeleton({ className }: { className?: string }) {
  return <div className={clsx("animate-pulse rounded-tag bg-ink-100", className)} />;
}
