import type { AppLocale } from "../../../lib/locales";
import type { Article } from "../article";
import { pageTexts } from "../page-texts";

/** What every part of a help page may need. */
export interface HelpContext {
  locale: AppLocale;
  t: ReturnType<typeof pageTexts>;
  articles: readonly Article[];
}

export const helpContext = (locale: AppLocale, articles: readonly Article[]): HelpContext => ({
  locale,
  t: pageTexts(locale),
  articles,
});
