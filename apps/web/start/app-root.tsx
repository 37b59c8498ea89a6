import { useEffect, useState } from "react";
import { getDesktopBridge } from "../desktop/bridge";
import { localApi } from "../desktop/window-objects";
import { useShownLocale } from "../languages/use-shown-locale";
import { type AppLocale, localeOfPath } from "../lib/locales";
import { switchLocale } from "../navigation/switch-locale";
import { useAppPathname } from "../navigation/use-location";
import { DesktopAuthProvider } from "../service/desktop-auth-provider";
import { SessionGate } from "../sign-in/session-gate";
import { IntlRoot } from "./intl-root";
import { LanguageRefusal } from "./language-refusal";
import { SignedInShell } from "./signed-in-shell";

export function AppRoot() {
  const [refusals, setRefusals] = useState(0);
  const locale = useShownLocale(localeOfPath(useAppPathname()), (kept: AppLocale) => {
    switchLocale(kept);
    setRefusals((count) => count + 1);
  });
  const [bridge] = useState(getDesktopBridge);
  useEffect(() => {
    document.documentElement.lang = locale;
  }, [locale]);

  return (
    <DesktopAuthProvider facade={localApi} bridge={bridge} locale={locale} onLocaleChange={switchLocale}>
      <IntlRoot locale={locale}>
        <SessionGate>{(signedIn) => <SignedInShell {...signedIn} />}</SessionGate>
        <LanguageRefusal count={refusals} />
      </IntlRoot>
    </DesktopAuthProvider>
  );
}
