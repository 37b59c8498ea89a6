import type { ApiClient } from "@rurove/api-client/create-client";
import { getSession } from "@rurove/api-client/resources/auth";
import { desktopEnvironmentKind } from "../../desktop/bridge";
import type { AppLocale } from "../../lib/locales";
import { safeReturnPath } from "../../lib/paths";
import { isUnauthorizedError } from "../../lib/service-errors";
import { getAppLocation, navigateTo } from "../../navigation/hash-router";
import { confirmLeave } from "../../navigation/leaving/confirm-leaving";

/**
 * In a browser, where no shell watches the session, a lost one leads to the sign-in page. Null means that the error
 * is the caller's to handle.
 */
export async function redirectOnUnauthorized(
  client: ApiClient,
  error: unknown,
  locale: AppLocale,
): Promise<"kept" | "left" | null> {
  if (!isUnauthorizedError(error) || desktopEnvironmentKind().kind !== "web") return null;
  const { pathname, search } = getAppLocation();
  const returnPath = safeReturnPath(pathname + search, locale);
  const target = await signInPath(client, locale, returnPath);
  if (!target) return null;
  if ((await confirmLeave()) !== "allow") return "kept";
  navigateTo(target, "replace");
  return "left";
}

async function signInPath(client: ApiClient, locale: AppLocale, returnPath: string): Promise<string | null> {
  const next = `?next=${encodeURIComponent(returnPath)}`;
  try {
    const { org_id } = await getSession(client);
    return org_id ? null : `/${locale}/select-organization${next}`;
  } catch (error) {
    if (!isUnauthorizedError(error)) return null;
    return `/${locale}/login${returnPath === `/${locale}` ? "" : next}`;
  }
}
