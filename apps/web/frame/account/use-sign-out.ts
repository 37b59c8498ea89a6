import { useState } from "react";
import type { AppLocale } from "../../lib/locales";
import { clearReturnKeys } from "../../lib/return-keys";
import { navigateTo } from "../../navigation/hash-router";
import { guardAgain } from "../../navigation/leaving/at-stake";
import { useDesktopAuth } from "../../service/desktop-auth-provider";

/** Signs the member out. Until that has worked they are still signed in, and the page says so. */
export function useSignOut(locale: AppLocale) {
  const { logout } = useDesktopAuth();
  const [state, setState] = useState<"idle" | "running" | "failed">("idle");

  async function signOut(): Promise<void> {
    if (state === "running") return;
    clearReturnKeys();
    setState("running");
    const { ok } = await logout();
    if (ok) return navigateTo(`/${locale}/login`, "replace");
    setState("failed");
    // The page was free to be left for this; it stays, and guards its work again.
    guardAgain();
  }

  return {
    isRunning: state === "running",
    hasFailed: state === "failed",
    signOut,
    reset: () => setState("idle"),
  };
}
