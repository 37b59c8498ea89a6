import { type AppLocale, withoutLocale } from "../lib/locales";
import type { AppUrl } from "./app-url";
import {
  commitAppLocation,
  getAppLocation,
  getCommittedAppLocation,
  navigateTo,
  resolveAppUrl,
} from "./hash-router";

/** The same page in another language. */
const pathInLocale = (locale: AppLocale, { pathname, search, hash }: AppUrl): string =>
  `/${locale}${withoutLocale(pathname)}${search}${hash}`;

export const switchLocale = (locale: AppLocale): void =>
  navigateTo(pathInLocale(locale, getAppLocation()), "replace");

/** For a member who is at work on the page: it stays, also when it has taken the address of another one meanwhile. */
export function goOnInLocale(locale: AppLocale): void {
  const [shown, page] = [getAppLocation(), getCommittedAppLocation()];
  const isElsewhere = shown.pathname !== page.pathname;
  navigateTo(pathInLocale(locale, isElsewhere ? page : shown));
  const url = isElsewhere && resolveAppUrl(pathInLocale(locale, shown));
  if (url) commitAppLocation("replace", null, url, false);
}
