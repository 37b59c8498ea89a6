import { useEffect, useState } from "react";
import { getDesktopBridge } from "../desktop/bridge";
import { localApi } from "../desktop/window-objects";
import { localeOfPath } from "../lib/locales";
import { switchLocale } from "../navigation/switch-locale";
import { useAppPathname } from "../navigation/use-location";
import { DesktopAuthProvider } from "../service/desktop-auth-provider";
import { SessionGate } from "../sign-in/session-gate";
import { IntlRoot } from "./intl-root";
import { SignedInShell } from "./signed-in-shell";

export function AppRoot() {
  const locale = localeOfPath(useAppPathname());
  const [bridge] = useState(getDesktopBridge);
  useEffect(() => {
    document.documentElement.lang = locale;
  }, [locale]);

  return (
    <DesktopAuthProvider facade={localApi} bridge={bridge} locale={locale} onLocaleChange={switchLocale}>
      <IntlRoot locale={locale}>
        <SessionGate>{({ api }) => <SignedInShell api={api} />}</SessionGate>
      </IntlRoot>
    </DesktopAuthProvider>
  );
}
