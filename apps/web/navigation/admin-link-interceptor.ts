import { isSafeAdminPath } from "@rurove/desktop-contract/paths";
import { browserOriginOf } from "../desktop/environment";
import { openAdminInBrowser } from "../desktop/open-in-browser";
import { isPlainClick } from "./app-link";
import { resolveAppUrl } from "./hash-router";

/** Administration stands on the web only: its links open in the system browser and the page stays. */
export function installAdminLinkInterceptor(): () => void {
  const listeners = new AbortController();
  window.addEventListener("click", openInBrowser, { capture: true, signal: listeners.signal });
  return () => listeners.abort();
}

function openInBrowser(event: MouseEvent): void {
  if (event.defaultPrevented || !isPlainClick(event)) return;
  const link = event.target instanceof Element ? event.target.closest("a[href]") : null;
  const path = link && opensHere(link) ? adminPathOf(link.getAttribute("href") as string) : null;
  if (!path) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  void openAdminInBrowser(path);
}

const opensHere = (link: Element) =>
  !link.getAttribute("download") && ["", "_self"].includes(link.getAttribute("target") ?? "");

/** A link may name the path alone or the web application's whole address. */
function adminPathOf(address: string): string | null {
  const origin = browserOriginOf();
  const path = origin && address.startsWith(`${origin}/`) ? address.slice(origin.length) : address;
  const pathname = resolveAppUrl(path)?.pathname;
  return isSafeAdminPath(pathname) ? pathname : null;
}
