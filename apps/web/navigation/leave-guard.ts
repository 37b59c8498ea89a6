import { isPlainClick } from "./app-link";
import { appHistory } from "./app-location";
import type { AppUrl } from "./app-url";
import { getAppLocation, navigateTo, readAppLocation, resolveAppUrl } from "./hash-router";
import {
  checkNavigation,
  type LeaveReason,
  NAVIGATION_CHECK_EVENT,
  NAVIGATION_PERMISSION_RESET_EVENT,
  type NavigationCheckDetail,
} from "./navigation-check";
import { onPopState } from "./pop-state-stages";

export interface LeaveQuestion {
  reason: LeaveReason | null;
  /** Asks the member; the first of the two answers counts. */
  onLeave: (proceed: () => void, cancel: () => void) => void;
}

const GRAVITY: readonly LeaveReason[] = ["unsaved", "busy", "recording"];

/** Whoever has agreed to leave the page has agreed for all of its guards, until another one has something to guard. */
let permitted = false;

/** Keeps a page from being left by a link, by Back and Forward or with its document while work is at stake. */
export function createLeaveGuard(question: () => LeaveQuestion) {
  const openFlows = new Set<() => void>();

  function request(allow: () => void, onCancel?: () => void): void {
    let pending = true;
    const settle = (permit: boolean, callback?: () => void) => () => {
      if (!pending) return;
      pending = false;
      openFlows.delete(cancel);
      permitted = permit;
      callback?.();
    };
    const cancel = settle(false, onCancel);
    if (onCancel) openFlows.add(cancel);
    question().onLeave(settle(true, allow), cancel);
  }

  /** By a link or a step through the history: the guard with the most to lose asks, whichever noticed it. */
  const requestNavigation = (allow: () => void) => (checkNavigation().request ?? request)(allow);

  function answerCheck(event: Event): void {
    const { reason } = question();
    if (permitted || !reason) return;
    const { detail } = event as CustomEvent<NavigationCheckDetail>;
    // A page may have several guards: a question about some words must not stand before a recording.
    if (detail.reason && GRAVITY.indexOf(detail.reason) > GRAVITY.indexOf(reason)) return;
    detail.reason = reason;
    detail.permit = () => {
      permitted = true;
    };
    detail.request = request;
  }

  /** Guards from now on; answers with the way to stop. */
  function activate(): () => void {
    const pageState = appHistory.state;

    function onUnload(event: BeforeUnloadEvent): void {
      if (permitted) return;
      event.preventDefault();
      event.returnValue = "";
    }

    function onClick(event: MouseEvent): void {
      if (permitted || event.defaultPrevented || !isPlainClick(event)) return;
      const address = leavingAddress(event);
      if (!address) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      requestNavigation(() => navigateTo(address));
    }

    /** The step has taken place, and nobody knows yet: an entry on top of it puts the page back. */
    function onStep(): boolean {
      if (permitted || isSamePage(readAppLocation(), getAppLocation())) return false;
      appHistory.pushState(pageState, "");
      requestNavigation(() => appHistory.go(-1));
      return true;
    }

    function onPermissionReset(): void {
      permitted = false;
    }

    permitted = false;
    const listeners = new AbortController();
    const { signal } = listeners;
    window.addEventListener(NAVIGATION_PERMISSION_RESET_EVENT, onPermissionReset, { signal });
    window.addEventListener(NAVIGATION_CHECK_EVENT, answerCheck, { signal });
    window.addEventListener("beforeunload", onUnload, { signal });
    document.addEventListener("click", onClick, { capture: true, signal });
    const endSteps = onPopState("guards", onStep);
    return () => {
      listeners.abort();
      endSteps();
    };
  }

  return {
    activate,
    /** Whoever still waits for an answer learns that the page was not left. */
    dispose: () => {
      for (const cancel of [...openFlows]) cancel();
    },
  };
}

const isSamePage = (one: AppUrl, other: AppUrl) =>
  one.pathname === other.pathname && one.search === other.search;

/** Where a click on a link would take the window; null for downloads, new windows and jumps within the page. */
function leavingAddress(event: MouseEvent): string | null {
  const link = event.target instanceof Element ? event.target.closest("a[href]") : null;
  if (!link || link.hasAttribute("download")) return null;
  const target = link.getAttribute("target");
  if (target && target !== "_self") return null;
  const address = link.getAttribute("href") as string;
  const url = resolveAppUrl(address);
  if (!url) return /^https?:/i.test(address) ? address : null;
  const page = getAppLocation();
  return url.href === page.href || (url.hash && isSamePage(url, page)) ? null : url.href;
}
