import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { isHelpPath } from "@rurove/desktop-contract/browser-pages";
import { isSafeAdminPath } from "@rurove/desktop-contract/paths";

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
      } else if (isHelpPath(url.pathname)) {
        event.preventDefault();
        void desktop.openExternal({ purpose: "help", url: url.href });
      }
    },
    { capture: true },
  );
