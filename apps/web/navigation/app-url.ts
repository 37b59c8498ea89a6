import { LOCAL_APP_ORIGIN } from "@rurove/desktop-contract/paths";

// Engines clean up paths of https addresses only, so ours are read as such.
const READING_ORIGIN = "https://app.rurove.invalid";

export type AppUrl = Pick<URL, "href" | "pathname" | "search" | "hash" | "searchParams">;

/** The address that a link means on the page at `base`, or null when it leads out of the application. */
export function parseAppUrl(link: string, base: AppUrl | null): AppUrl | null {
  const absolute = link.trim().replace(/^rurove:\/\/app(?=[/?#]|$)/i, READING_ORIGIN);
  try {
    const url = new URL(absolute, READING_ORIGIN + (base ? appPathOf(base) : "/"));
    return url.origin === READING_ORIGIN ? new URL(LOCAL_APP_ORIGIN + appPathOf(url)) : null;
  } catch {
    return null;
  }
}

/** Path, query and fragment. */
export const appPathOf = ({ pathname, search, hash }: Pick<AppUrl, "pathname" | "search" | "hash">) =>
  pathname + search + hash;
