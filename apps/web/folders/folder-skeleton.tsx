import { Panel, Skeleton } from "../ui";

/** The shape of one folder, until it is there. */
export const FolderSkeleton = () => (
  <div aria-busy="true">
    <div className="grid min-h-12.5 content-center gap-2 max-sm:p-4">
      <Skeleton className="h-5.5 w-56" />
      <Skeleton className="h-3.5 w-32" />
    </div>
    <Panel className="max-sm:rounded-none max-sm:shadow-none sm:mt-3">
      <div className="flex h-11 items-center gap-6 border-ink-200 border-b px-4 sm:px-6">
        {[1, 2, 3].map((tab) => (
          <Skeleton key={tab} className="h-4 w-14" />
        ))}
      </div>
      <div className="grid gap-6 px-4 py-5 sm:px-6">
        {[1, 2, 3, 4, 5, 6].map((row) => (
          <Skeleton key={row} className="h-5 w-3/5" />
        ))}
      </div>
    </Panel>
  </div>
);
