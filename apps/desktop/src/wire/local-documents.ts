import { LOCAL_APP_ORIGIN, LOCALES, type Locale } from "@rurove/desktop-contract/paths";
import { boundedText, UUID_FORM } from "@rurove/desktop-contract/record";

/**
 * The application's own pages and how to tell them from every other address. Shell and bridge layers ask here;
 * no other module compares addresses with the application's origin.
 */

export const LOCAL_APP_SCHEME = "rurove";
export const LOCAL_MAIN_DOCUMENT = `${LOCAL_APP_ORIGIN}/index.html`;
export const LOCAL_MINI_DOCUMENT = `${LOCAL_APP_ORIGIN}/mini.html`;

export const LOCAL_MAX_ASSET_URL_LENGTH = 256;
export const LOCAL_MAX_DOCUMENT_URL_LENGTH = 4096;

/** What the shell tells a window's bridge layer before anything else can be said. */
export const APP_ORIGIN_ARGUMENT = "--rurove-app-origin=";
export const LOCAL_STATUS_ARGUMENT = "--rurove-local-status=";
export const LOCAL_RENDERER_ARGUMENT = "--rurove-local-renderer=";
export const LOCAL_LOCALE_ARGUMENT = "--rurove-local-locale=";

const BLOB = new RegExp(`^blob:${LOCAL_APP_ORIGIN}/${UUID_FORM}$`);

/** The page that stands in for a broken one lies beside those in the other languages. */
export const statusPageIn = (locale: Locale, statusPage: string): string =>
  statusPage.replace(/-[a-z]{2}\.html$/, `-${locale}.html`);

export const withoutHash = (url: string): string => url.split("#", 1)[0] ?? url;

/**
 * The parsed address, if it is one of ours and written in the one way that we write it. The scheme means nothing
 * to Node's URL parser, so its origin is never asked: scheme and host are compared, and the text must survive
 * parsing unchanged.
 */
export const canonical = (raw: unknown): URL | null => {
  if (!boundedText(raw, LOCAL_MAX_ASSET_URL_LENGTH) || /[\s\\%]/.test(raw)) return null;
  if (!raw.startsWith(`${LOCAL_APP_ORIGIN}/`) || !URL.canParse(raw)) return null;
  const url = new URL(raw);
  return url.href === raw ? url : null;
};

/** Its hash is the page's own affair. */
export const isLocalMainDocument = (raw: unknown): raw is string =>
  typeof raw === "string" &&
  raw.length <= LOCAL_MAX_DOCUMENT_URL_LENGTH &&
  withoutHash(raw) === LOCAL_MAIN_DOCUMENT;

export const isLocalMiniDocument = (raw: unknown): raw is string =>
  LOCALES.some((locale) => raw === localMiniUrl(locale));

/** Two addresses with the same key are the same document. */
export const localDocumentKey = (url: string): string =>
  isLocalMainDocument(url) ? LOCAL_MAIN_DOCUMENT : url;

export const isLocalBlob = (raw: unknown): raw is string => typeof raw === "string" && BLOB.test(raw);

/** Without a locale the page takes the one that the window was opened in. */
export const localEntryUrl = (locale?: Locale): string =>
  `${LOCAL_MAIN_DOCUMENT}#/${locale ? `${locale}/` : ""}meetings`;

export const localMiniUrl = (locale: Locale): string => `${LOCAL_MINI_DOCUMENT}#${locale}`;
