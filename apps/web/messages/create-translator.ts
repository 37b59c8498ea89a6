import { createTranslator as createRuntimeTranslator } from "use-intl/core";
import type { MessageGroup } from "./message-keys";
import { type MessageLocale, messagesByLocale } from "./messages-by-locale";
import { bindTranslator, onMessageError, type Translator } from "./translator";

/** A translator for code that runs outside components. */
export function createTranslator<const Group extends MessageGroup | "" = "">(
  locale: MessageLocale,
  group?: Group,
): Translator<Group>;
export function createTranslator(locale: MessageLocale, group = ""): unknown {
  const messages = messagesByLocale[locale];
  const runtime = createRuntimeTranslator({
    locale,
    messages: messages as Record<string, string>,
    onError: onMessageError,
  });
  return bindTranslator(runtime, messages, group);
}
