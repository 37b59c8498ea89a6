import { useSyncExternalStore } from "react";
import { todayInTimeZone } from "./time-zone";

function onReturn(notify: () => void): () => void {
  document.addEventListener("visibilitychange", notify);
  // Behind another window, or a locked screen, it counts as shown all night.
  window.addEventListener("focus", notify);
  return () => {
    document.removeEventListener("visibilitychange", notify);
    window.removeEventListener("focus", notify);
  };
}

/** Today in the zone, as YYYY-MM-DD. A window that was left open overnight wakes up in a new day. */
export const useToday = (zone: string): string => useSyncExternalStore(onReturn, () => todayInTimeZone(zone));
