import type { ItemPage } from "@rurove/api-client/resources/items";
import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { LoadFailed } from "./load-failed";

interface ListBodyProps<Page> {
  answer: { data: Page | undefined; error: unknown; isFetching: boolean; refetch: () => unknown };
  /** Another view is on its way. */
  isPending: boolean;
  /** Until there is anything */
  skeleton: ReactNode;
  /** For a view without a single row */
  empty: ReactNode;
  children: (page: Page) => ReactNode;
}

/** What stands below the filters of a list. The rows of the last view stay until the next ones are there. */
export function ListBody<Page extends ItemPage<unknown>>({
  answer: { data, error, isFetching, refetch },
  isPending,
  skeleton,
  empty,
  children,
}: ListBodyProps<Page>) {
  const t = useTranslations("common.items");
  const isWaiting = isPending || (!data && isFetching);
  return (
    <section
      data-app-tour="items-results"
      aria-busy={isWaiting}
      // Most answers are quicker than the eye; only a slow one dims what is outdated.
      className="transition-opacity aria-busy:opacity-50 aria-busy:delay-300"
    >
      {/* Always there: what appears in it is read out. The rows have their pager, which tells how many there are. */}
      <div role="status">
        <span className="sr-only">{isWaiting && t("loading")}</span>
        {data?.items.length === 0 && empty}
      </div>
      {data ? (
        data.items.length > 0 && children(data)
      ) : error ? (
        <LoadFailed error={error} isBusy={isFetching} onRetry={refetch} />
      ) : (
        skeleton
      )}
    </section>
  );
}
