import { PRODUCT_SITE_ORIGIN } from "@rurove/desktop-contract/settings";
import type { AppLocale } from "./locales";

export const legalPageUrls = (locale: AppLocale) => ({
  terms: `${PRODUCT_SITE_ORIGIN}/${locale}/terms/`,
  privacy: `${PRODUCT_SITE_ORIGIN}/${locale}/privacy/`,
});

export const desktopDownloadPageUrl = (locale: AppLocale): string =>
  `${PRODUCT_SITE_ORIGIN}/${locale}/download/`;
