import type { ReactNode } from "react";
import { IntlProvider } from "use-intl";
import { DEFAULT_TIME_ZONE } from "../lib/time-zone";
import { type MessageLocale, messagesByLocale } from "./messages-by-locale";
import { onMessageError } from "./translator";

interface Props {
  locale: MessageLocale;
  timeZone?: string;
  children: ReactNode;
}

export function AppIntlProvider({ locale, timeZone = DEFAULT_TIME_ZONE, children }: Props) {
  return (
    <IntlProvider
      locale={locale}
      messages={messagesByLocale[locale]}
      timeZone={timeZone}
      onError={onMessageError}
    >
      {children}
    </IntlProvider>
  );
}
