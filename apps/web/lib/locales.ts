import { LOCALES, type Locale } from "@rurove/desktop-contract/paths";

export type AppLocale = Locale;

export const appLocales = LOCALES;
export const defaultAppLocale: AppLocale = "ja";

export const isAppLocale = (value: unknown): value is AppLocale =>
  (appLocales as readonly unknown[]).includes(value);

/** Matches a path whose first segment is a locale, which it captures, and whose rest is `rest`. */
export const localizedPath = (rest: string) => new RegExp(`^/(${appLocales.join("|")})${rest}`);

export const withoutLocale = (pathname: string): string => pathname.replace(localizedPath("(?=/|$)"), "");

/** Every path of the application begins with its locale. */
export function localeOfPath(pathname: string): AppLocale {
  const first = pathname.split("/")[1];
  return isAppLocale(first) ? first : defaultAppLocale;
}
