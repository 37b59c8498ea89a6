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
  /** The page's own way of asking; the first of the two answers counts. */
  onLeave?: (proceed: () => void, cancel: () => void) => void;
  /** A question with an answer on the spot, for pages without a way of their own. */
  confirm?: () => boolean;
}

/** Keeps a page from being left by a link, by Back and Forward or with its document while work is at stake. */
export function createLeaveGuard(question: () => LeaveQuestion) {
  const id = crypto.randomUUID();
  const openFlows = new Set<() => void>();
  let permitted = false;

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
    question().onLeave?.(settle(true, allow), cancel);
  }

  function answerCheck(event: Event): void {
    if (permitted) return;
    const { detail } = event as CustomEvent<NavigationCheckDetail>;
    const { reason, onLeave } = question();
    if (!reason) return;
    detail.reason = reason;
    detail.permit = () => {
      permitted = true;
    };
    if (onLeave) detail.request = request;
  }

  /** True also when another guard asks in its own way: then this one has no say. */
  const isAgreed = (confirm: () => boolean) => Boolean(checkNavigation().request) || confirm();

  /** Guards from now on; answers with the way to stop. */
  function activate(): () => void {
    const asksItself = Boolean(question().onLeave);
    const pageState = appHistory.state;
    const page = getAppLocation();
    const isMarked = () => (appHistory.state as { recordingGuard?: string } | null)?.recordingGuard === id;
    /** An entry of the guard's own above the page's: Back reaches the page's entry, and the page is still there. */
    const pushMarker = () => appHistory.pushState({ ...(pageState as object), recordingGuard: id }, "");

    function onUnload(event: BeforeUnloadEvent): void {
      if (permitted) return;
      event.preventDefault();
      event.returnValue = "";
    }

    function onClick(event: MouseEvent): void {
      const { confirm } = question();
      if (permitted || event.defaultPrevented || !isPlainClick(event) || !(asksItself || confirm)) return;
      const address = leavingAddress(event);
      if (!address) return;
      if (!asksItself && confirm && isAgreed(confirm)) {
        permitted = true;
        setTimeout(() => {
          permitted = false;
        });
        return;
      }
      event.preventDefault();
      event.stopImmediatePropagation();
      if (asksItself) request(() => navigateTo(address));
    }

    function onStep(): boolean {
      if (permitted || isMarked()) return false;
      const target = readAppLocation();
      if (!asksItself) {
        const { confirm } = question();
        if (!confirm || isSamePage(target, page) || isAgreed(confirm)) return false;
        pushMarker();
        return true;
      }
      pushMarker();
      // Past the marker and the page's own entry, or to wherever a longer step was going.
      request(() => (target.href === page.href ? appHistory.go(-2) : navigateTo(target.href)));
      return true;
    }

    /** Where the engine lets a step through the history be cancelled, it never takes place. */
    function onNavigate(event: NavigateEvent): void {
      const { confirm } = question();
      if (asksItself || permitted || !confirm) return;
      if (event.navigationType !== "traverse" || !event.cancelable || !event.destination.sameDocument) return;
      const target = resolveAppUrl(new URL(event.destination.url).hash.slice(1));
      if (!target || isSamePage(target, getAppLocation()) || checkNavigation().request) return;
      if (confirm()) permitted = true;
      else event.preventDefault();
    }

    function onPermissionReset(): void {
      permitted = false;
    }

    permitted = false;
    if (asksItself) pushMarker();
    const listeners = new AbortController();
    const { signal } = listeners;
    window.addEventListener(NAVIGATION_PERMISSION_RESET_EVENT, onPermissionReset, { signal });
    window.addEventListener(NAVIGATION_CHECK_EVENT, answerCheck, { signal });
    window.addEventListener("beforeunload", onUnload, { signal });
    document.addEventListener("click", onClick, { capture: true, signal });
    window.navigation?.addEventListener("navigate", onNavigate, { signal });
    const endSteps = onPopState("guards", onStep);
    return () => {
      listeners.abort();
      endSteps();
      if (isMarked()) appHistory.replaceState(pageState, "");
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
