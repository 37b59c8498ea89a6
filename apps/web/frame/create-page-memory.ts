import type { AppUrl } from "../navigation/app-url";
import { getCommittedAppLocation, onHistoryStep, subscribeAppLocation } from "../navigation/hash-router";
import { trackAppHistory, trackNewQuery } from "../navigation/history/app-history-stack";
import {
  currentAppLocation,
  disableHistoryRestore,
  enableHistoryRestore,
  recallForLocation,
  recallScrollTop,
  rememberForLocation,
  rememberScrollTop,
} from "../navigation/history/view-state";
import { keepTrying } from "./keep-trying";

const LEFT_BY = "left-by";

/**
 * Keeps how far each page was scrolled and by which link it was left, and returns there with Back and Forward. A page
 * that is new begins at its top. The focus of a new page, or of one that no link was left by, is on its heading.
 */
export function createPageMemory(element: HTMLElement) {
  const committedPath = () => getCommittedAppLocation().pathname;
  const listeners = new AbortController();
  const { signal } = listeners;
  let shownPath = committedPath();
  /** Where the member stepped to through the history, until its page is on screen. A link may be quicker than that. */
  let steppedTo: AppUrl | null = null;
  const isReturning = () => steppedTo === getCommittedAppLocation();
  let stopTrying: (() => void) | null = null;

  function until(attempt: () => boolean): void {
    stopTrying?.();
    stopTrying = keepTrying(element, attempt, () => {
      stopTrying = null;
    });
  }

  const focusStart = () => until(() => isTaken(element) || focusHeading(element));

  function restore(): void {
    steppedTo = null;
    const top = recallScrollTop(currentAppLocation());
    const address = recallForLocation<string>(LEFT_BY);
    let isInPlace = false;
    until(() => {
      if (!isInPlace && element.scrollHeight - element.clientHeight >= top - 1) {
        element.scrollTop = top;
        isInPlace = true;
      }
      return isInPlace && (isTaken(element) || (address ? focusLink(address) : focusHeading(element)));
    });
  }

  function focusLink(address: string): boolean {
    const link = [...element.querySelectorAll("a")].find((one) => one.getAttribute("href") === address);
    link?.focus({ preventScroll: true });
    return link !== undefined;
  }

  function remember(): void {
    if (!isReturning() && !stopTrying && shownPath === committedPath())
      rememberScrollTop(currentAppLocation(), element.scrollTop);
  }

  function rememberLink({ target }: Event): void {
    const link = target instanceof Element ? target.closest("a[href]") : null;
    rememberForLocation(LEFT_BY, link?.getAttribute("href"));
  }

  function onStep(): void {
    enableHistoryRestore();
    trackAppHistory(true);
    steppedTo = getCommittedAppLocation();
    if (shownPath === committedPath()) restore();
  }

  trackAppHistory(false);
  element.addEventListener("scroll", remember, { passive: true, signal });
  element.addEventListener("click", rememberLink, { capture: true, signal });
  document.addEventListener("click", disableHistoryRestore, { capture: true, signal });
  const endSteps = onHistoryStep(onStep);
  const endQueries = subscribeAppLocation(() => {
    if (shownPath === committedPath()) trackNewQuery();
  });

  return {
    /** To be called before the browser paints a page that has just come on screen. */
    pageShown(): void {
      if (shownPath === committedPath()) {
        // Another version of the same page, which took the control that was pressed with it.
        if (!stopTrying && document.activeElement === document.body) focusStart();
        return;
      }
      shownPath = committedPath();
      if (isReturning()) restore();
      else {
        trackAppHistory(false);
        element.scrollTop = 0;
        focusStart();
      }
    },
    dispose(): void {
      listeners.abort();
      endSteps();
      endQueries();
      stopTrying?.();
      disableHistoryRestore();
    },
  };
}

/** A field of the page or a dialog has the focus for a reason. */
function isTaken(page: HTMLElement): boolean {
  const { activeElement } = document;
  return activeElement !== page && activeElement?.closest("main, [role$=dialog]") != null;
}

function focusHeading(page: HTMLElement): boolean {
  const heading = page.querySelector<HTMLElement>("h1");
  if (heading) heading.tabIndex = -1;
  (heading ?? page).focus({ preventScroll: true });
  return heading !== null;
}
