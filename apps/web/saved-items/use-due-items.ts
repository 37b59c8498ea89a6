import { getSavedItemsSummary } from "@rurove/api-client/resources/items";
import { useAnswer } from "../service/use-answer";

export interface DueItems {
  due: "overdue" | "today";
  count: number;
}

/** What is due in the member's own list; null while that isn't known. */
export function useDueItems(): DueItems[] | null {
  const { data } = useAnswer(getSavedItemsSummary);
  if (!data) return null;
  const entries: DueItems[] = [
    { due: "overdue", count: data.overdue },
    { due: "today", count: data.due_today },
  ];
  return entries.filter(({ count }) => count > 0);
}
