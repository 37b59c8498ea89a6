import { getSavedItemsSummary } from "@rurove/api-client/resources/items";
import { useDisplayTimeZone } from "../lib/format";
import { useReturnOrNewDay } from "../lib/use-return-or-new-day";
import { useAnswer } from "../service/use-answer";

export interface DueItems {
  due: "overdue" | "today";
  count: number;
}

const NOTHING_DUE: DueItems[] = [];

/** What is due in the member's own list; null while that isn't known, and nothing when it can't be. */
export function useDueItems(): DueItems[] | null {
  const { data, isError, refetch } = useAnswer(getSavedItemsSummary);
  // Several parts of a page show it.
  useReturnOrNewDay(useDisplayTimeZone(), () => void refetch({ cancelRefetch: false }));
  if (!data) return isError ? NOTHING_DUE : null;
  const entries: DueItems[] = [
    { due: "overdue", count: data.overdue },
    { due: "today", count: data.due_today },
  ];
  return entries.filter(({ count }) => count > 0);
}
