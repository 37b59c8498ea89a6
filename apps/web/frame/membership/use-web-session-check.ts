import type { ApiClient } from "@rurove/api-client/create-client";
import { getAccountProfile } from "@rurove/api-client/resources/auth";
import { useEffect } from "react";
import { desktopEnvironmentKind } from "../../desktop/bridge";
import type { AppLocale } from "../../lib/locales";
import { redirectOnUnauthorized } from "./redirect-on-unauthorized";

export const MEMBERSHIP_RECHECK_MS = 30_000;

/** In a browser another tab may end the session; whoever comes back to this one is told. */
export function useWebSessionCheck(isActive: boolean, client: ApiClient, locale: AppLocale): void {
  useEffect(() => {
    if (!isActive || desktopEnvironmentKind().kind !== "web") return;
    const listeners = new AbortController();
    const { signal } = listeners;
    let lastCheck = Date.now();
    let isChecking = false;

    async function check(): Promise<void> {
      const isDue = Date.now() - lastCheck >= MEMBERSHIP_RECHECK_MS;
      if (document.visibilityState !== "visible" || isChecking || !isDue) return;
      lastCheck = Date.now();
      isChecking = true;
      const outcome = await getAccountProfile(client).then(
        () => null,
        (error: unknown) => redirectOnUnauthorized(client, error, locale),
      );
      isChecking = false;
      // The member chose to stay: they know.
      if (outcome === "kept") listeners.abort();
    }

    document.addEventListener("visibilitychange", check, { signal });
    window.addEventListener("focus", check, { signal });
    return () => listeners.abort();
  }, [isActive, client, locale]);
}
