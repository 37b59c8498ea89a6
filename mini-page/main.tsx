import { defaultAppLocale, isAppLocale } from "@rurove/web/lib/locales.ts";
import { AppIntlProvider } from "@rurove/web/messages/index.ts";
import { applyStoredTheme } from "@rurove/web/theme/index.ts";
import { createRoot } from "react-dom/client";
import { DesktopMiniPage } from "./desktop-mini-page";
import { getMiniBridge } from "./mini-bridge";
import { miniMessages } from "./mini-messages";

const hash = location.hash.slice(1);
const locale = isAppLocale(hash) ? hash : defaultAppLocale;

document.documentElement.lang = locale;
applyStoredTheme();

createRoot(document.getElementById("root") as HTMLElement).render(
  <AppIntlProvider locale={locale} messages={miniMessages[locale]}>
    <DesktopMiniPage locale={locale} bridge={getMiniBridge()} />
  </AppIntlProvider>,
);
