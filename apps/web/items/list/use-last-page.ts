import type { ItemPage } from "@rurove/api-client/resources/items";
import { useLayoutEffect } from "react";
import type { NavigationMode } from "../../navigation/hash-router";

interface PagedView {
  isPending: boolean;
  change: (part: { offset: number }, mode: NavigationMode) => void;
}

/** Who comes by an old link, or has emptied the last page, is led to the page that is the last one now. */
export function useLastPage(page: ItemPage<unknown> | undefined, { isPending, change }: PagedView): boolean {
  const isPastEnd = !isPending && page !== undefined && page.items.length === 0 && page.offset > 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each page that turns out to be empty
  useLayoutEffect(() => {
    if (!isPastEnd) return;
    const pages = Math.max(1, Math.ceil(page.total / page.limit));
    change({ offset: (pages - 1) * page.limit }, "replace");
  }, [isPastEnd]);
  return isPastEnd;
}
