import { isSharePath } from "@rurove/desktop-contract/browser-pages";
import { type AppUrl, appPathOf } from "./app-url";

/** A guest's document says so itself: it is a page of a web site, while the application is one document. */
const isGuestPage = (): boolean => document.documentElement.hasAttribute("data-guest-page");

/** The path that the window's own address says: that of a web page, or what stands behind the `#`. */
export const readWindowAddress = (): string =>
  isGuestPage() ? appPathOf(window.location) : window.location.hash.slice(1);

/** How the window's address says a path. */
export const windowAddressOf = (path: string): string => (isGuestPage() ? path : `#${path}`);

/** Whether another document has the page. */
export const isElsewhere = ({ pathname }: Pick<AppUrl, "pathname">): boolean =>
  isGuestPage() && !isSharePath(pathname);
