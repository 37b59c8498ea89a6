import type { AppLocale } from "../lib/locales";

declare module "use-intl" {
  interface AppConfig {
    Locale: AppLocale;
  }
}
