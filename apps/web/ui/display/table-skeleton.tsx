import { clsx } from "clsx";
import { Skeleton } from "./skeleton";

export function TableSkeleton({ rows = 4, columns = 4 }: { rows?: number; columns?: number }) {
  const line = (height: string) =>
    Array.from({ length: columns }, (_, column) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the blocks are all alike
      <Skeleton key={column} className={clsx("flex-1", height)} />
    ));
  return (
    <div aria-hidden="true" className="flex flex-col gap-3">
      <div className="flex gap-4">{line("h-3")}</div>
      {Array.from({ length: rows }, (_, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines are all alike
        <div key={row} className="flex gap-4">
          {line("h-9")}
        </div>
      ))}
    </div>
  );
}
