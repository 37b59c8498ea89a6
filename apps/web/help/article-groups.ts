import { type HelpCategory, type HelpSlug, type ListedHelpArticle, listHelpArticles } from "../help-articles";
import type { AppLocale } from "../lib/locales";
import type { Submenu } from "./use-submenu";

export interface ArticleGroup {
  /** A short list needs no heading. */
  category: HelpCategory | null;
  articles: readonly ListedHelpArticle[];
}

const GUIDE: readonly HelpCategory[] = ["record", "minutes", "deliver", "find", "settings"];

/** What a submenu shows. */
export function articleGroups(
  submenu: Submenu,
  locale: AppLocale,
  forPage: readonly HelpSlug[],
): readonly ArticleGroup[] {
  const listed = listHelpArticles(locale);
  const inCategory = (category: HelpCategory) => listed.filter((article) => article.category === category);
  switch (submenu) {
    case "thisScreen":
      return [
        { category: null, articles: forPage.flatMap((slug) => listed.filter((one) => one.slug === slug)) },
      ];
    case "guide":
      return GUIDE.map((category) => ({ category, articles: inCategory(category) }));
    case "trouble":
      return [{ category: null, articles: inCategory("trouble") }];
  }
}
