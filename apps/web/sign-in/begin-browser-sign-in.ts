import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { isSafeAppPath } from "@rurove/desktop-contract/paths";
import { isDesktopResult, isVoid } from "@rurove/desktop-contract/result";
import type { SignInProvider } from "@rurove/desktop-contract/sign-in";
import type { AppLocale } from "../lib/locales";

export type BrowserSignInOutcome =
  { kind: "signedIn"; returnPath: string } | { kind: "cancelled" } | { kind: "failed"; code: string };

/** Settles when the member has finished in the system browser, or the shell has given up waiting. */
export async function beginBrowserSignIn(
  bridge: DesktopBridge | null,
  available: boolean,
  provider: SignInProvider,
  locale: AppLocale,
): Promise<BrowserSignInOutcome> {
  const returnPath = `/${locale}/meetings`;
  if (!bridge || !available || !isSafeAppPath(returnPath))
    return { kind: "failed", code: "capability_unavailable" };
  try {
    const result = await bridge.beginSignIn(provider, returnPath);
    if (!isDesktopResult(result, isVoid)) return { kind: "failed", code: "internal_error" };
    if (result.ok) return { kind: "signedIn", returnPath };
    const { code } = result.error;
    return code === "operation_cancelled" ? { kind: "cancelled" } : { kind: "failed", code };
  } catch {
    return { kind: "failed", code: "internal_error" };
  }
}
