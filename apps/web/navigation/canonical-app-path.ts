import { isSafeAppPath, RENAMED } from "@rurove/desktop-contract/paths";

/** Turns a page's path that still says "sessions" or "projects", as the service does, into the page's own. */
export function canonicalAppPath(pathname: string): string {
  const [, locale, area, ...rest] = pathname.split("/");
  const page = Object.keys(RENAMED).find((name) => RENAMED[name] === area);
  const isPage = page && isSafeAppPath(pathname.replace(/\/$/, ""));
  return isPage ? ["", locale, page, ...rest].join("/") : pathname;
}
