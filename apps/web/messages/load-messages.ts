import type { AppLocale } from "../lib/locales";
import type { MessageCatalog } from "./catalog";
import { addMessages, hasMessages } from "./loaded-messages";

/** The build makes a script of its own of each. */
const SCRIPTS: Record<AppLocale, () => Promise<{ messages: MessageCatalog }>> = {
  ja: () => import("./main-window/ja"),
  en: () => import("./main-window/en"),
  vi: () => import("./main-window/vi"),
};

/** Fetches what the main window says in a language, once. */
export async function loadMessages(locale: AppLocale): Promise<void> {
  if (!hasMessages(locale)) addMessages(locale, (await SCRIPTS[locale]()).messages);
}
