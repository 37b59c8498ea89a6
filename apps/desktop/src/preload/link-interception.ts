import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { isSafeAdminPath, LOCALES } from "@rurove/desktop-contract/paths";

const HELP_PATH = new RegExp(`^/(?:${LOCALES.join("|")})/help(?:/|$)`);

/**
 * Links to administration and help open a new window, which the shell would refuse; they go to the browser
 * instead. The capture phase comes before the page's own handlers.
 */
export const interceptLinks = (
  document: Document,
  appOrigin: string | undefined,
  desktop: DesktopBridge,
): void =>
  document.addEventListener(
    "click",
    (event) => {
      if (!event.isTrusted || !(event.target instanceof Element)) return;
      const anchor = event.target.closest("a");
      if (anchor?.target !== "_blank" || !URL.canParse(anchor.href)) return;
      const url = new URL(anchor.href);
      if (url.origin !== appOrigin) return;
      if (isSafeAdminPath(url.pathname + url.search + url.hash)) {
        event.preventDefault();
        void desktop.openExternal({ purpose: "admin", path: url.pathname });
      } else if (HELP_PATH.test(url.pathname)) {
        event.preventDefault();
        void desktop.openExternal({ purpose: "help", url: url.href });
      }
    },
    { capture: true },
  );
