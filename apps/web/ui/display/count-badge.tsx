import { clsx } from "clsx";

export function CountBadge({ count, className }: { count: number; className?: string }) {
  return (
    <span
      className={clsx(
        "mono inline-block min-w-5 shrink-0 whitespace-nowrap rounded-[5px] bg-ink-100 px-[5px] text-center font-medium text-2xs text-ink-600 leading-[18px]",
        className,
      )}
    >
      {count}
    </span>
  );
}
