import { getSavedItemsSummary, type SavedItemsSummary } from "@rurove/api-client/resources/items";
import { useEffect, useState } from "react";
import { getApiClient } from "../../service/registry";

export interface DueItems {
  due: "overdue" | "today";
  count: number;
}

/** What is due in the member's own list; null while that isn't known. */
export function useDueItems(): DueItems[] | null {
  const [summary, setSummary] = useState<SavedItemsSummary | null>(null);
  useEffect(() => {
    let isMounted = true;
    getSavedItemsSummary(getApiClient()).then(
      (answer) => isMounted && setSummary(answer),
      () => {},
    );
    return () => {
      isMounted = false;
    };
  }, []);
  if (!summary) return null;
  const entries: DueItems[] = [
    { due: "overdue", count: summary.overdue },
    { due: "today", count: summary.due_today },
  ];
  return entries.filter(({ count }) => count > 0);
}
