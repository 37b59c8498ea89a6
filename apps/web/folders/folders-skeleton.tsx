import { Card, Skeleton } from "../ui";

const CARDS = ["first", "second", "third"];

/** The shape of the folders, until they are there. */
export function FoldersSkeleton() {
  return (
    <div aria-busy="true">
      <div className="grid gap-2 max-sm:p-4">
        <Skeleton className="h-7 w-40" />
        <Skeleton className="h-4 w-64" />
      </div>
      <div className="mt-4 grid divide-ink-200 max-sm:divide-y sm:grid-cols-2 sm:gap-3 xl:grid-cols-3">
        {CARDS.map((card) => (
          <Card key={card} className="grid gap-6 p-4 max-sm:rounded-none max-sm:border-0 max-sm:shadow-none">
            <Skeleton className="h-5 w-3/5" />
            <div className="flex gap-3 border-ink-200 border-t pt-3">
              <Skeleton className="h-4 w-16" />
              <Skeleton className="h-4 w-16" />
              <Skeleton className="ml-auto h-4 w-10" />
            </div>
          </Card>
        ))}
      </div>
    </div>
  );
}
