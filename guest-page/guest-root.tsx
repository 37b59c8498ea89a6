import { useShownLocale } from "@rurove/web/languages/use-shown-locale.ts";
import { localeOfPath } from "@rurove/web/lib/locales.ts";
import { AppIntlProvider } from "@rurove/web/messages/index.ts";
import { switchLocale } from "@rurove/web/navigation/switch-locale.ts";
import { useAppPathname } from "@rurove/web/navigation/use-location.ts";
import { SharePage } from "@rurove/web/shared-page/share-page.tsx";
import { useEffect } from "react";

/** The one page that guests have, in the language of its address. */
export function GuestRoot() {
  const path = useAppPathname();
  const locale = useShownLocale(localeOfPath(path), switchLocale);
  useEffect(() => {
    document.documentElement.lang = locale;
  }, [locale]);
  return (
    <AppIntlProvider locale={locale}>
      <SharePage shareId={path.split("/").at(-1) ?? ""} />
    </AppIntlProvider>
  );
}
