import { useIsPhone } from "../lib/viewport";
import { ListPage, Panel, Skeleton } from "../ui";

const ROWS = ["first", "second", "third", "fourth", "fifth"];
const CHIPS = ROWS.slice(0, 4);

/** The shape of either list with its filters, until it is there */
export function ItemsSkeleton() {
  const isPhone = useIsPhone();
  return (
    <div aria-busy="true">
      <ListPage
        head={
          !isPhone && (
            <>
              <Skeleton className="h-7 w-48" />
              <Skeleton className="mt-5 mb-3 h-control-sm w-72" />
            </>
          )
        }
        tools={
          isPhone ? (
            <div className="flex gap-2 px-4 pt-1 pb-14">
              {CHIPS.map((chip) => (
                <Skeleton key={chip} className="h-touch w-20" />
              ))}
            </div>
          ) : (
            <Skeleton className="mb-3 h-control-sm w-full 3xl:mb-0 3xl:h-56" />
          )
        }
      >
        <ListSkeleton />
      </ListPage>
    </div>
  );
}

export const ListSkeleton = () => (
  <Panel aria-hidden="true" className="divide-y divide-ink-200 max-sm:rounded-none">
    {ROWS.map((row) => (
      <div key={row} className="flex items-start gap-5 px-4 py-3.5 sm:px-6">
        <Skeleton className="h-5.5 w-16 max-sm:hidden" />
        <div className="grid flex-1 gap-2">
          <Skeleton className="h-3.5 w-4/5" />
          <Skeleton className="h-3 w-full" />
          <Skeleton className="h-3 w-3/5" />
        </div>
        <Skeleton className="size-8 self-center" />
      </div>
    ))}
  </Panel>
);
