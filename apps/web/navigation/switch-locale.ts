import { type AppLocale, isAppLocale } from "../lib/locales";
import { getAppLocation, navigateTo } from "./hash-router";

/** The same page in another language. */
export function pathInLocale(locale: AppLocale): string {
  const { pathname, search, hash } = getAppLocation();
  const segments = pathname.split("/").slice(1);
  const rest = isAppLocale(segments[0]) ? segments.slice(1) : segments;
  return `/${[locale, ...rest].join("/")}${search}${hash}`;
}

export const switchLocale = (locale: AppLocale): void => navigateTo(pathInLocale(locale), "replace");
