import { type AppLocale, withoutLocale } from "../../lib/locales";

const SHORT_PATH = /^\/s\/[\w-]{22}$/;
const LONG_PATH = /^\/share\/([^/]+)$/;

/**
 * The address that others open, in the member's own language where it names one. Null for anything that doesn't lead to a
 * shared meeting of this application.
 */
export function shareLink(path: string | null, origin: string, locale: AppLocale): string | null {
  if (!path?.startsWith("/") || path.startsWith("//") || !URL.canParse(path, origin)) return null;
  const url = new URL(path, origin);
  if (url.origin !== new URL(origin).origin || url.search) return null;
  if (SHORT_PATH.test(url.pathname)) return /^#[\w-]+$/.test(url.hash) ? url.href : null;
  const id = LONG_PATH.exec(withoutLocale(url.pathname))?.[1];
  return id && /^#token=[\w-]+$/.test(url.hash)
    ? new URL(`/${locale}/share/${id}${url.hash}`, origin).href
    : null;
}
