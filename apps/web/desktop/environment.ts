import type { DesktopEnvironment } from "@rurove/desktop-contract/bridge";
import type { WindowObjects } from "@rurove/desktop-contract/window-objects";
import { isAppLocale } from "../lib/locales";

const environment = () => (globalThis as Partial<WindowObjects>).ruroveDesktopEnvironment;

/** What the shell told the page before its first script, if all of it can be used. */
export function getDesktopEnvironment(): DesktopEnvironment | null {
  const locale = environment()?.locale;
  const browserOrigin = browserOriginOf();
  return isAppLocale(locale) && browserOrigin ? { locale, browserOrigin } : null;
}

/** Where the same application stands on the web. */
export function browserOriginOf(): string | null {
  const origin = environment()?.browserOrigin;
  return typeof origin === "string" && /^https?:\/\//.test(origin) ? origin : null;
}
