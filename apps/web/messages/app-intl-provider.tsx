import type { ReactNode } from "react";
import { IntlProvider } from "use-intl";
import type { AppLocale } from "../lib/locales";
import { DEFAULT_TIME_ZONE } from "../lib/time-zone";
import type { MessageCatalog } from "./catalog";
import { messagesIn } from "./loaded-messages";
import { onMessageError } from "./translator";

interface Props {
  locale: AppLocale;
  /** Of a window that brings its own; else those that are loaded */
  messages?: MessageCatalog;
  timeZone?: string;
  children: ReactNode;
}

export function AppIntlProvider({
  locale,
  messages = messagesIn(locale),
  timeZone = DEFAULT_TIME_ZONE,
  children,
}: Props) {
  return (
    <IntlProvider locale={locale} messages={messages} timeZone={timeZone} onError={onMessageError}>
      {children}
    </IntlProvider>
  );
}
