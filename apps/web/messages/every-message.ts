import type { AppLocale } from "../lib/locales";
import type { MessageCatalog } from "./catalog";
import { servicePagesEn } from "./en/service-pages";
import { servicePagesJa } from "./ja/service-pages";
import { messages as en } from "./main-window/en";
import { messages as ja } from "./main-window/ja";
import { messages as vi } from "./main-window/vi";
import { deepMergeMessages } from "./merge-messages";
import { servicePagesVi } from "./vi/service-pages";

/** All that the catalogs hold. For tests and the build: a window that imported this would load every text. */
export const everyMessage: Readonly<Record<AppLocale, MessageCatalog>> = {
  ja: deepMergeMessages(ja, servicePagesJa),
  en: deepMergeMessages(en, servicePagesEn),
  vi: deepMergeMessages(vi, servicePagesVi),
};
