import { useIsPhone } from "../lib/viewport";
import { Card, Skeleton } from "../ui";

const ROWS = ["first", "second", "third", "fourth", "fifth"];
const CHIPS = ROWS.slice(0, 4);

/** The shape of an item list with its filters, until it is there. */
export function ItemsSkeleton() {
  return <div aria-busy="true">{useIsPhone() ? <PhoneItems /> : <WideItems />}</div>;
}

function WideItems() {
  return (
    <>
      <Skeleton className="h-7 w-48" />
      <Skeleton className="mt-2 h-4 w-24" />
      <Skeleton className="mt-4 h-control-sm w-72" />
      <Skeleton className="mt-3 h-control-sm w-full" />
      <Card className="mt-3 divide-y divide-ink-200">
        {ROWS.map((row) => (
          <div key={row} className="flex h-row items-center gap-4 px-4">
            <Skeleton className="h-5 w-16" />
            <Skeleton className="h-4 flex-1" />
            <Skeleton className="h-4 w-24" />
          </div>
        ))}
      </Card>
    </>
  );
}

function PhoneItems() {
  return (
    <div className="grid gap-4 p-4">
      <Skeleton className="h-7 w-40" />
      <div className="flex gap-2">
        {CHIPS.map((chip) => (
          <Skeleton key={chip} className="h-touch w-20" />
        ))}
      </div>
      <div className="flex justify-between">
        <Skeleton className="h-4 w-16" />
        <Skeleton className="h-4 w-16" />
      </div>
      {ROWS.map((row) => (
        <Card key={row} className="grid gap-3 p-4">
          <Skeleton className="h-5 w-4/5" />
          <Skeleton className="h-4 w-2/5" />
        </Card>
      ))}
    </div>
  );
}
