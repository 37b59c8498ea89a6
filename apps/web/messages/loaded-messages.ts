import type { AppLocale } from "../lib/locales";
import type { MessageCatalog } from "./catalog";

const loaded = new Map<AppLocale, MessageCatalog>();

export const hasMessages = (locale: AppLocale): boolean => loaded.has(locale);

/** Lets a window speak a language; from then on translators find its texts without waiting. */
export const addMessages = (locale: AppLocale, messages: MessageCatalog): void => {
  loaded.set(locale, messages);
};

export function messagesIn(locale: AppLocale): MessageCatalog {
  const messages = loaded.get(locale);
  if (!messages) throw new Error(`Nobody has loaded the texts in "${locale}" yet`);
  return messages;
}
