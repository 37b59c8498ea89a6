import { isPlainClick } from "../app-link";
import { appHistory } from "../app-location";
import type { AppUrl } from "../app-url";
import { getAppLocation, navigateTo, readAppLocation, resolveAppUrl } from "../hash-router";
import { onPopState } from "../history/pop-state-stages";
import { hasStakes, heaviestStake, subscribeAtStake } from "./at-stake";

let endWatch: (() => void) | null = null;
subscribeAtStake(() => {
  if (!hasStakes()) {
    endWatch?.();
    endWatch = null;
  } else endWatch ??= watchWaysOut();
});

/** Links, Back and Forward, and the end of the document: none of them asks by itself. */
function watchWaysOut(): () => void {
  const pageState = appHistory.state;

  function onUnload(event: BeforeUnloadEvent): void {
    if (!heaviestStake()) return;
    event.preventDefault();
    event.returnValue = "";
  }

  function onClick(event: MouseEvent): void {
    const stake = heaviestStake("page");
    if (!stake || event.defaultPrevented || !isPlainClick(event)) return;
    const address = leavingAddress(event);
    if (!address) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    stake.guard.request(() => navigateTo(address));
  }

  /** The step has taken place, and nobody knows yet: an entry on top of it puts the page back. */
  function onStep(): boolean {
    const stake = heaviestStake("page");
    if (!stake || isSamePage(readAppLocation(), getAppLocation())) return false;
    appHistory.pushState(pageState, "");
    stake.guard.request(() => appHistory.go(-1));
    return true;
  }

  const listeners = new AbortController();
  const { signal } = listeners;
  window.addEventListener("beforeunload", onUnload, { signal });
  document.addEventListener("click", onClick, { capture: true, signal });
  const endSteps = onPopState("guards", onStep);
  return () => {
    listeners.abort();
    endSteps();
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
