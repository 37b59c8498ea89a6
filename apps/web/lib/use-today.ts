import { useCallback, useEffect, useEffectEvent, useSyncExternalStore } from "react";
import { runAt } from "./run-at";
import { addDays, todayInTimeZone, zonedMidnightIso } from "./time-zone";

/** Tells at every midnight of the zone, and whenever the computer may have slept over one. */
function watchDays(zone: string, notify: () => void): () => void {
  let stopWaiting = () => {};
  const wait = () => {
    stopWaiting();
    const tomorrow = addDays(todayInTimeZone(zone), 1);
    stopWaiting = runAt(Date.parse(zonedMidnightIso(tomorrow, zone)), look);
  };
  const look = () => {
    wait();
    notify();
  };
  wait();
  document.addEventListener("visibilitychange", look);
  // Behind another window, or a locked screen, it counts as shown all night.
  window.addEventListener("focus", look);
  return () => {
    stopWaiting();
    document.removeEventListener("visibilitychange", look);
    window.removeEventListener("focus", look);
  };
}

/** Today in the zone, as YYYY-MM-DD. A window that is left open goes on with the next day. */
export function useToday(zone: string): string {
  const watch = useCallback((notify: () => void) => watchDays(zone, notify), [zone]);
  return useSyncExternalStore(watch, () => todayInTimeZone(zone));
}

/** For what was asked as of a day, and is outdated on the next. */
export function useNewDay(zone: string, onNewDay: () => void): void {
  const tell = useEffectEvent(onNewDay);
  useEffect(() => {
    let day = todayInTimeZone(zone);
    return watchDays(zone, () => {
      const today = todayInTimeZone(zone);
      if (today === day) return;
      day = today;
      tell();
    });
  }, [zone]);
}
