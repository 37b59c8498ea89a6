import { useSyncExternalStore } from "react";
import { todayInTimeZone } from "./time-zone";

function whenShown(notify: () => void): () => void {
  document.addEventListener("visibilitychange", notify);
  return () => document.removeEventListener("visibilitychange", notify);
}

/** Today in the zone, as YYYY-MM-DD. A window that was left open overnight wakes up in a new day. */
export const useToday = (zone: string): string =>
  useSyncExternalStore(whenShown, () => todayInTimeZone(zone));
