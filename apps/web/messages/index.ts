export { AppIntlProvider } from "./app-intl-provider";
export type { MessageCatalog } from "./catalog";
export { createTranslator } from "./create-translator";
export { loadMessages } from "./load-messages";
export { hasMessages } from "./loaded-messages";
export { deepMergeMessages } from "./merge-messages";
export type { MessageGroup, MessageKey } from "./message-keys";
export type { KnownMessageKey, MessageValues, Translator } from "./translator";
export { useTranslations } from "./use-translations";
