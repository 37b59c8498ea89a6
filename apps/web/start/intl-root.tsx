import type { ReactNode } from "react";
import type { AppLocale } from "../lib/locales";
import { AppIntlProvider } from "../messages";
import { useOrgTimeZone } from "../service/org-time-zone";
import { useDesktopAuth } from "../sign-in/desktop-auth-provider";

/** Texts in the language of the path, dates in the organisation's time zone. */
export function IntlRoot({ locale, children }: { locale: AppLocale; children: ReactNode }) {
  const { api } = useDesktopAuth();
  const timeZone = useOrgTimeZone(api);
  return (
    <AppIntlProvider locale={locale} timeZone={timeZone}>
      {children}
    </AppIntlProvider>
  );
}
