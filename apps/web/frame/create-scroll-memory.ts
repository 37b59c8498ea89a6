import { trackAppHistory } from "../navigation/app-history-stack";
import { getCommittedAppLocation, onHistoryStep } from "../navigation/hash-router";
import {
  currentAppLocation,
  disableHistoryRestore,
  enableHistoryRestore,
  recallScrollTop,
  rememberScrollTop,
} from "../navigation/view-state";
import { restoreScrollTop } from "./restore-scroll-top";

/** Keeps how far each page was scrolled, and returns there with Back and Forward. */
export function createScrollMemory(element: HTMLElement) {
  const committedPath = () => getCommittedAppLocation().pathname;
  const listeners = new AbortController();
  const { signal } = listeners;
  let shownPath = committedPath();
  /** The member stepped through the history to a page that is not on screen yet. */
  let isReturning = false;
  let stopRestoring: (() => void) | null = null;

  function restore(): void {
    stopRestoring?.();
    isReturning = false;
    stopRestoring = restoreScrollTop(element, recallScrollTop(currentAppLocation()), () => {
      stopRestoring = null;
    });
  }

  function remember(): void {
    if (!isReturning && !stopRestoring && shownPath === committedPath())
      rememberScrollTop(currentAppLocation(), element.scrollTop);
  }

  function onStep(): void {
    enableHistoryRestore();
    isReturning = true;
    if (shownPath !== committedPath()) return;
    trackAppHistory(true);
    restore();
  }

  trackAppHistory(false);
  element.addEventListener("scroll", remember, { passive: true, signal });
  document.addEventListener("click", disableHistoryRestore, { capture: true, signal });
  const endSteps = onHistoryStep(onStep);

  return {
    /** To be called before the browser paints a page that has just come on screen. */
    pageShown(): void {
      if (shownPath === committedPath()) return;
      shownPath = committedPath();
      trackAppHistory(isReturning);
      if (isReturning) restore();
      else {
        stopRestoring?.();
        element.scrollTop = 0;
      }
    },
    dispose(): void {
      listeners.abort();
      endSteps();
      stopRestoring?.();
      disableHistoryRestore();
    },
  };
}
