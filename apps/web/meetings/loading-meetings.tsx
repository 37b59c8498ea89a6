import { useTranslations } from "../messages";
import { Panel, Skeleton } from "../ui";

const ROWS = Array.from({ length: 8 }, (_, index) => index);

/** Holds the place of tabs and list, so that nothing jumps when they arrive. */
export function LoadingMeetings() {
  const t = useTranslations("common.sessions");
  return (
    <div className="sm:max-3xl:pt-3">
      <div className="mb-3 flex h-11 items-center border-ink-200 sm:border-b max-sm:px-4">
        <p role="status" className="text-ink-600">
          {t("loading")}
        </p>
      </div>
      <Panel className="max-sm:rounded-none" aria-hidden="true">
        {ROWS.map((row) => (
          <div
            key={row}
            className="flex h-13 items-center gap-6 border-ink-200 border-b px-5 last:border-b-0"
          >
            <Skeleton className="size-4 max-sm:hidden" />
            <Skeleton className="h-4 max-w-72 flex-1" />
            <Skeleton className="h-4 w-24 max-xl:hidden" />
            <Skeleton className="h-4 w-28 max-xl:hidden" />
            <Skeleton className="ml-auto h-5 w-16 rounded-pill" />
          </div>
        ))}
      </Panel>
    </div>
  );
}
