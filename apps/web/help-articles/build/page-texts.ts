import { createTranslator } from "use-intl/core";
import type { AppLocale } from "../../lib/locales";
import { everyMessage } from "../../messages/every-message";

type PageTexts = (key: string, values?: Record<string, string | number>) => string;

/** What the help pages say around the articles. A text that is missing ends the build. */
export const pageTexts = (locale: AppLocale): PageTexts =>
  createTranslator({
    locale,
    messages: everyMessage[locale] as Record<string, string>,
    onError(error) {
      throw error;
    },
  });
