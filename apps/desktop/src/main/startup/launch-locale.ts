import { LOCALE_COOKIE, LOCALES, type Locale } from "@rurove/desktop-contract/paths";
import { oneOf } from "@rurove/desktop-contract/record";
import type { Cookies } from "electron";
import { isLocalMainDocument, withoutHash } from "../../wire/local-documents";
import { within } from "../waiting";
import type { DesktopConfig } from "./desktop-config";

/** The application opens in the locale last on show, else in the system's, else in the configured one. */

export const SAVED_LOCALE_BOOTSTRAP_DEADLINE_MS = 2000;

type CookieReader = Pick<Cookies, "get">;
type CookieWriter = Pick<Cookies, "set">;

export const entering = (config: DesktopConfig, locale: Locale): DesktopConfig =>
  locale === config.locale ? config : Object.freeze({ ...config, locale });

export const withSystemLocale = (config: DesktopConfig, languages: readonly string[]): DesktopConfig => {
  const locale = languages
    .map((tag) => /^([a-z]{2})(?:-[A-Za-z0-9-]+)?$/.exec(tag)?.[1])
    .find((language) => oneOf(language, LOCALES));
  return oneOf(locale, LOCALES) ? entering(config, locale) : config;
};

export const withSavedLocale = async (
  config: DesktopConfig,
  cookies: CookieReader,
): Promise<DesktopConfig> => {
  try {
    const [saved] = await cookies.get({ url: config.appOrigin, name: LOCALE_COOKIE.name });
    return oneOf(saved?.value, LOCALES) ? entering(config, saved.value) : config;
  } catch {
    return config;
  }
};

/** A slow cookie jar must not hold up the window. */
export const launchConfig = async (
  config: DesktopConfig,
  cookies: CookieReader,
  deadlineMs = SAVED_LOCALE_BOOTSTRAP_DEADLINE_MS,
): Promise<DesktopConfig> => (await within(withSavedLocale(config, cookies), deadlineMs)) ?? config;

/** The locale that an address of the main document shows. */
export const displayedLocale = (url: string): Locale | null => {
  if (!isLocalMainDocument(url)) return null;
  const locale = /^#\/([a-z]{2})(?:[/?]|$)/.exec(url.slice(withoutHash(url).length))?.[1];
  return oneOf(locale, LOCALES) ? locale : null;
};

export type DisplayedLocale = Pick<ReturnType<typeof rememberDisplayedLocale>, "current" | "onChange">;

/** Follows the locale on show, for this run and the next one. */
export const rememberDisplayedLocale = (config: DesktopConfig, cookies: CookieWriter) => {
  let known = config.locale;
  /** Also the first one is stored: the next start may be told another one, by the system or its command. */
  let stored: Locale | null = null;
  const listeners: (() => void)[] = [];
  return {
    current: (): Locale => known,
    onChange: (listener: () => void) => void listeners.push(listener),
    /** To be called with every address that the main document takes. */
    moved(url: string): void {
      const locale = displayedLocale(url);
      if (locale === null || locale === stored) return;
      stored = locale;
      const expirationDate = Math.floor(Date.now() / 1000) + LOCALE_COOKIE.lifetimeSeconds;
      cookies
        .set({ url: config.appOrigin, name: LOCALE_COOKIE.name, value: locale, expirationDate })
        .catch(() => {
          // Then the next start opens in the locale before this one.
        });
      if (locale === known) return;
      known = locale;
      for (const listener of listeners) listener();
    },
  };
};
