import { RENAMED } from "@rurove/desktop-contract/paths";
import { isAppLocale } from "../lib/locales";

const RENAMED_PAGES = /^\/(meetings(\/new|\/[^/]+\/(review|bot))?|folders(\/[^/]+)?)\/?$/;

/** Turns a path that still says "sessions" or "projects", as the service does, into the page's own. */
export function canonicalAppPath(pathname: string): string {
  const [, locale, area, ...rest] = pathname.split("/");
  const page = Object.keys(RENAMED).find((name) => RENAMED[name] === area);
  if (!page || !isAppLocale(locale)) return pathname;
  const candidate = `/${[page, ...rest].join("/")}`;
  return RENAMED_PAGES.test(candidate) ? `/${locale}${candidate}` : pathname;
}
