import { LOCALES, type Locale } from "@rurove/desktop-contract/paths";
import { legalPageUrls } from "@rurove/desktop-contract/product-site";
import { oneOf, ownData } from "@rurove/desktop-contract/record";
import { updateBase } from "./update-base";

const RELEASE_CHANNELS = ["development", "stable", "beta"] as const;

/** The service that this application is bound to; read once at start. */
export interface DesktopConfig {
  /** Origin of the service's web application and of its cookies. */
  readonly appOrigin: string;
  readonly apiUrl: string;
  readonly locale: Locale;
  readonly releaseChannel: (typeof RELEASE_CHANNELS)[number];
  /** Addresses that a page may open as they stand, by purpose. */
  readonly externalTargets: Readonly<Record<"support" | "external-link", readonly string[]>>;
  readonly updateUrl?: string;
}

const KEYS = [
  "DESKTOP_APP_URL",
  "DESKTOP_API_URL",
  "DESKTOP_LOCALE",
  "DESKTOP_RELEASE_CHANNEL",
  "DESKTOP_APPROVED_APP_ORIGINS",
  "DESKTOP_APPROVED_API_ORIGINS",
] as const;
const OPTIONAL_KEYS = ["DESKTOP_UPDATE_URL"] as const;

type Environment = Readonly<Record<string, string | undefined>>;

/**
 * What to configure from. An embedded file is the whole configuration: a packaged application must not be turned
 * to another service by an environment variable.
 */
export const desktopEnvironment = (embedded: string | undefined, env: Environment): Environment => {
  if (embedded === undefined) return env;
  const members = ownData(JSON.parse(embedded)) ?? {};
  const complete = KEYS.every((key) => key in members);
  const known = Object.entries(members).every(
    ([key, value]) => oneOf(key, [...KEYS, ...OPTIONAL_KEYS]) && typeof value === "string",
  );
  if (!complete || !known) throw new Error("Invalid embedded desktop configuration");
  return members as Environment;
};

export const configuredUrl = (text: string | undefined): URL => {
  if (!text || /[\s\\]/.test(text)) throw new Error("A valid desktop URL is required");
  const url = new URL(text);
  if (url.username || url.password || /[?#]/.test(text)) {
    throw new Error("Desktop URLs must not contain credentials, queries or fragments");
  }
  return url;
};

const isLoopback = (url: URL): boolean =>
  /^https?:$/.test(url.protocol) && oneOf(url.hostname, ["localhost", "127.0.0.1", "[::1]"]);

const approve = (url: URL, list = ""): void => {
  const approved = list.split(",").filter((origin) => origin !== "");
  if (url.protocol !== "https:" || !approved.includes(url.origin)) {
    throw new Error("Desktop origin is not explicitly approved");
  }
  if (approved.some((origin) => configuredUrl(origin).origin !== origin)) {
    throw new Error("Approved origins must be exact origins");
  }
};

/** Pages that somebody who isn't signed in may need. */
export const signedOutTargets = (appOrigin: string): string[] =>
  LOCALES.flatMap((locale) => [
    ...Object.values(legalPageUrls(locale)),
    `${appOrigin}/${locale}/forgot-password`,
  ]);

/** Nothing is repaired or defaulted: the first doubt ends the start. */
export const loadDesktopConfig = (env: Environment): DesktopConfig => {
  const releaseChannel = env.DESKTOP_RELEASE_CHANNEL;
  if (!oneOf(releaseChannel, RELEASE_CHANNELS)) throw new Error("Invalid desktop release channel");
  const locale = env.DESKTOP_LOCALE;
  if (!oneOf(locale, LOCALES)) throw new Error("Invalid desktop locale");

  const app = configuredUrl(env.DESKTOP_APP_URL);
  const api = configuredUrl(env.DESKTOP_API_URL);
  if (app.pathname !== "/") throw new Error("The desktop app URL must be an origin");
  const loopbackAllowed = releaseChannel === "development" && env.DESKTOP_ALLOW_LOOPBACK === "true";
  for (const [url, list] of [
    [app, env.DESKTOP_APPROVED_APP_ORIGINS],
    [api, env.DESKTOP_APPROVED_API_ORIGINS],
  ] as const) {
    if (!(loopbackAllowed && isLoopback(url))) approve(url, list);
  }
  if (app.hostname !== api.hostname) throw new Error("Desktop web and API must share the cookie hostname");

  const updateUrl = env.DESKTOP_UPDATE_URL;
  if (updateUrl !== undefined && !updateBase(updateUrl)) {
    throw new Error("The desktop update URL must be an exact https URL without a query or a trailing slash");
  }
  return Object.freeze({
    appOrigin: app.origin,
    apiUrl: api.href,
    locale,
    releaseChannel,
    externalTargets: Object.freeze({ support: [], "external-link": signedOutTargets(app.origin) }),
    ...(updateUrl !== undefined && { updateUrl }),
  });
};
