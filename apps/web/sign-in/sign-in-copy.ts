import { useMemo } from "react";
import { createTranslator as createRuntimeTranslator } from "use-intl/core";
import type { AppLocale } from "../lib/locales";
import { createTranslator } from "../messages";
import { desktopSignInCopy } from "../messages/desktop-sign-in-copy";
import { useDesktopAuth } from "../service/desktop-auth-provider";

/** The texts of the sign-in screens, which need no session. */
export function signInCopyFor(locale: AppLocale) {
  return {
    app: createTranslator(locale, "common.app"),
    auth: createTranslator(locale, "common.auth"),
    legal: createTranslator(locale, "common.legal"),
    gate: createTranslator(locale, "orgAdmin.gate"),
    desktop: createRuntimeTranslator({ locale, messages: desktopSignInCopy[locale] }),
  };
}

export type SignInCopy = ReturnType<typeof signInCopyFor>;

export function useSignInCopy(): SignInCopy {
  const { locale } = useDesktopAuth();
  return useMemo(() => signInCopyFor(locale), [locale]);
}
