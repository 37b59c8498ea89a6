import { isHelpPath } from "@rurove/desktop-contract/browser-pages";
import { isSafeAdminPath } from "@rurove/desktop-contract/paths";
import { openAdminInBrowser, openHelpInBrowser } from "../desktop/open-in-browser";
import { type AppUrl, appPathOf, parseAppUrl } from "./app-url";
import { canonicalAppPath } from "./canonical-app-path";
import { isPopStateTaken } from "./history/pop-state-stages";
import { isElsewhere, readWindowAddress, windowAddressOf } from "./window-address";

/**
 * The page is one document; the application's own paths live in its fragment. The current location follows every
 * change of the history, the committed one only navigation: a page may write its query without being loaded anew.
 */
let current = readAppLocation();
let committed = current;
const listeners = new Set<() => void>();
const stepListeners = new Set<() => void>();

export type NavigationMode = "push" | "replace";

export const getAppLocation = (): AppUrl => current;
export const getCommittedAppLocation = (): AppUrl => committed;

export function subscribeAppLocation(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Runs after Back or Forward has moved the location, and before the page follows it. */
export function onHistoryStep(listener: () => void): () => void {
  stepListeners.add(listener);
  return () => {
    stepListeners.delete(listener);
  };
}

/** What the window's address says now, which during a step through the history is not yet the current location. */
export function readAppLocation(): AppUrl {
  const address = readWindowAddress();
  // One that names no page of ours must not leave an empty window: a reload would bring it back.
  const url =
    parseAppUrl(address.startsWith("/") ? address : "/", null) ?? (parseAppUrl("/", null) as AppUrl);
  const pathname = canonicalAppPath(url.pathname);
  if (pathname === url.pathname) return url;
  const renamed = pathname + url.search + url.hash;
  window.history.replaceState(window.history.state, "", windowAddressOf(renamed));
  return parseAppUrl(renamed, null) as AppUrl;
}

export const resolveAppUrl = (link: string): AppUrl | null => parseAppUrl(link, current);

/** The one way to another page. Administration and help open in the system browser. */
export function navigateTo(link: string, mode: NavigationMode = "push"): void {
  const url = resolveAppUrl(link);
  if (!url) window.open(link, "_blank", "noopener");
  else if (isElsewhere(url)) window.location.assign(appPathOf(url));
  else if (isSafeAdminPath(url.pathname)) void openAdminInBrowser(url.pathname);
  else if (isHelpPath(url.pathname)) void openHelpInBrowser(url.pathname + url.hash);
  // As with any link: opening the page that is open adds nothing to go Back to.
  else commitAppLocation(url.href === current.href ? "replace" : mode, null, url, true);
}

/** Writes one history entry; `commit` makes it a navigation. */
export function commitAppLocation(mode: NavigationMode, state: unknown, url: AppUrl, commit: boolean): void {
  const address = windowAddressOf(appPathOf(url));
  if (mode === "push") window.history.pushState(state, "", address);
  else window.history.replaceState(state, "", address);
  current = readAppLocation();
  if (commit) committed = current;
  notify();
}

function notify(): void {
  for (const listener of [...listeners]) listener();
}

/** A refused step puts its entry back, and the fragment's change is still reported afterwards: nothing moved then. */
function followWindow(): boolean {
  const next = readAppLocation();
  if (next.href === current.href) return false;
  current = next;
  committed = next;
  return true;
}

window.addEventListener("popstate", (event) => {
  if (isPopStateTaken(event)) return;
  const hasMoved = followWindow();
  for (const listener of [...stepListeners]) listener();
  if (hasMoved) notify();
});
window.addEventListener("hashchange", () => {
  if (followWindow()) notify();
});
