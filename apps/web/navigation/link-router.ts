import { isHelpPath } from "@rurove/desktop-contract/browser-pages";
import { isSafeAdminPath } from "@rurove/desktop-contract/paths";
import { openExternal } from "../desktop/open-in-browser";
import { appPathOf } from "./app-url";
import { navigateTo, resolveAppUrl } from "./hash-router";

/** The application has no second window: what asks for one opens in the system browser. */
export function installLinkRouter(page: Document): void {
  page.addEventListener("click", routeNewWindow, { capture: true });
}

function routeNewWindow(event: MouseEvent): void {
  if (!event.isTrusted || event.defaultPrevented || !(event.target instanceof Element)) return;
  const link = event.target.closest("a[href]");
  if (link?.getAttribute("target") !== "_blank") return;
  const address = link.getAttribute("href") as string;
  const url = resolveAppUrl(address);
  if (!url) {
    if (!address.startsWith("https://")) return;
    event.preventDefault();
    void openExternal({ purpose: "external-link", url: address });
  } else if (isSafeAdminPath(url.pathname) || isHelpPath(url.pathname)) {
    event.preventDefault();
    navigateTo(appPathOf(url));
  }
}
