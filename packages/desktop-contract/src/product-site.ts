import type { Locale } from "./paths";
import { PRODUCT_SITE_ORIGIN } from "./settings";

export const legalPageUrls = (locale: Locale) => ({
  terms: `${PRODUCT_SITE_ORIGIN}/${locale}/terms/`,
  privacy: `${PRODUCT_SITE_ORIGIN}/${locale}/privacy/`,
});

export const downloadPageUrl = (locale: Locale): string => `${PRODUCT_SITE_ORIGIN}/${locale}/download/`;
