import type { AppLocale } from "../../lib/locales";
import { createHelpSearch, type HelpSearch } from "./create-help-search";
import type { HelpSearchIndex } from "./search-index";

/** The build makes a script of its own of each. */
const INDEXES: Record<AppLocale, () => Promise<{ default: HelpSearchIndex }>> = {
  ja: () => import("help-data:search-ja"),
  en: () => import("help-data:search-en"),
  vi: () => import("help-data:search-vi"),
};

const searches = new Map<AppLocale, HelpSearch>();

/** Fetches what is needed to search the help in a language, once. The search itself then answers at once. */
export async function loadHelpSearch(locale: AppLocale): Promise<HelpSearch> {
  const known = searches.get(locale);
  if (known) return known;
  const search = createHelpSearch((await INDEXES[locale]()).default, locale);
  searches.set(locale, search);
  return search;
}
