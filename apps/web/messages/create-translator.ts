import { createTranslator as createRuntimeTranslator } from "use-intl/core";
import type { AppLocale } from "../lib/locales";
import { messagesIn } from "./loaded-messages";
import type { MessageGroup } from "./message-keys";
import { bindTranslator, onMessageError, type Translator } from "./translator";

/** A translator for code that runs outside components, in a language that the window has loaded. */
export function createTranslator<const Group extends MessageGroup | "" = "">(
  locale: AppLocale,
  group?: Group,
): Translator<Group>;
export function createTranslator(locale: AppLocale, group = ""): unknown {
  const messages = messagesIn(locale);
  const runtime = createRuntimeTranslator({
    locale,
    messages: messages as Record<string, string>,
    onError: onMessageError,
  });
  return bindTranslator(runtime, messages, group);
}
