import { useEffect, useState } from "react";
import { isAppLocale } from "../lib/locales";
import { useSelected } from "../lib/store";
import { askConsent } from "../navigation/leaving/ask-consent";
import { createLeaveGuard, type OnLeave } from "../navigation/leaving/leave-guard";
import type { UnderWay } from "../saving/under-way";

/** Nobody is asked about a change that is stored before he could read the question. */
const UNASKED_MS = 400;

/** Changes go on when their page is left, but not without the window, or under another name. */
export function useUnderWayGuard(changes: UnderWay): void {
  const [guard] = useState(createLeaveGuard);
  const isRunning = useSelected(changes, ({ running }) => running.length > 0);

  useEffect(() => {
    const ask: OnLeave = async (proceed, cancel) => {
      const { failures } = changes.getState();
      await ended(changes, UNASKED_MS);
      if (changes.getState().running.length > 0) await askConsent("busy", "saving");
      const now = changes.getState();
      // Where something has failed, on the page or in a notice, the member has to see it first.
      if (now.running.length === 0 && now.failures === failures) proceed();
      else cancel();
    };
    guard.protect(isRunning ? "busy" : null, ask, (way) => way === "page" || isAppLocale(way));
  }, [guard, changes, isRunning]);
  useEffect(() => guard.dispose, [guard]);
}

const ended = (changes: UnderWay, withinMs: number) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(end, withinMs);
    const stop = changes.subscribe(() => changes.getState().running.length === 0 && end());
    function end() {
      clearTimeout(timer);
      stop();
      resolve();
    }
  });
