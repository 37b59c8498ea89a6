import { localizedPath } from "../lib/locales";
import type { AppUrl } from "../navigation/app-url";

const SELECTION_PATH = localizedPath("/select-organization/?$");

/** Where to go on after choosing an organisation; null on every other page. */
export function organizationSelectionNext({ pathname, searchParams }: AppUrl): string | null {
  const locale = SELECTION_PATH.exec(pathname)?.[1];
  if (!locale) return null;
  const next = searchParams.get("next") ?? "";
  const isPage = next.startsWith(`/${locale}/`) && !SELECTION_PATH.test(next.split(/[?#]/, 1)[0] as string);
  return isPage ? next : `/${locale}/meetings`;
}
