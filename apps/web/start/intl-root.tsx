import type { ReactNode } from "react";
import type { AppLocale } from "../lib/locales";
import { AppIntlProvider } from "../messages";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { useOrgTimeZone } from "../service/org-time-zone";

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
