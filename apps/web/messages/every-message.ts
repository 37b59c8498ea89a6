import type { AppLocale } from "../lib/locales";
import type { MessageCatalog } from "./catalog";
import { desktopSignInCopy } from "./desktop-sign-in-copy";
import { servicePagesEn } from "./en/service-pages";
import { servicePagesJa } from "./ja/service-pages";
import { messages as en } from "./main-window/en";
import { messages as ja, type Messages } from "./main-window/ja";
import { messages as vi } from "./main-window/vi";
import { deepMergeMessages } from "./merge-messages";
import { SHELL_TEXTS } from "./shell-texts";
import { servicePagesVi } from "./vi/service-pages";

/** What no page reads by its key, in every language. */
const others = (locale: AppLocale) => ({ signIn: desktopSignInCopy[locale], shell: SHELL_TEXTS[locale] });

/** What the application can say, service pages aside; for whoever names a text by its path. */
export type SpokenMessages = Messages & ReturnType<typeof others>;

/** All that the catalogs hold. For tests and the build: a window that imported this would load every text. */
export const everyMessage: Readonly<Record<AppLocale, MessageCatalog>> = {
  ja: deepMergeMessages(ja, { ...servicePagesJa, ...others("ja") }),
  en: deepMergeMessages(en, { ...servicePagesEn, ...others("en") }),
  vi: deepMergeMessages(vi, { ...servicePagesVi, ...others("vi") }),
};
