import { useState } from "react";
import type { AppLocale } from "../../lib/locales";
import { clearReturnKeys } from "../../lib/return-keys";
import { navigateTo } from "../../navigation/hash-router";
import { guardAgain } from "../../navigation/leaving/at-stake";
import { signOut } from "../../service/registry";

/** Signs the member out. Until that has worked they are still signed in, and the page says so. */
export function useSignOut(locale: AppLocale) {
  const [state, setState] = useState<"idle" | "running" | "failed">("idle");

  async function run(): Promise<void> {
    if (state === "running") return;
    clearReturnKeys();
    setState("running");
    try {
      await signOut();
      navigateTo(`/${locale}/login`, "replace");
    } catch {
      setState("failed");
      // The page was free to be left for this; it stays, and guards its work again.
      guardAgain();
    }
  }

  return {
    isRunning: state === "running",
    hasFailed: state === "failed",
    signOut: run,
    reset: () => setState("idle"),
  };
}
