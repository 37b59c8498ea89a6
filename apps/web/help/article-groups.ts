import { type HelpCategory, type HelpSlug, type ListedHelpArticle, listHelpArticles } from "../help-articles";
import type { AppLocale } from "../lib/locales";
import type { Submenu } from "./use-submenu";

export interface ArticleGroup {
  /** A short list needs no heading. */
  category: HelpCategory | null;
  articles: readonly ListedHelpArticle[];
}

const GUIDE: readonly HelpCategory[] = ["record", "minutes", "deliver", "find", "settings"];

/** What each submenu shows. One without an article isn't there. */
export function articleGroups(
  locale: AppLocale,
  forPage: readonly HelpSlug[],
): ReadonlyMap<Submenu, readonly ArticleGroup[]> {
  const listed = listHelpArticles(locale);
  const inCategory = (category: HelpCategory) => listed.filter((article) => article.category === category);
  const groups: [Submenu, readonly ArticleGroup[]][] = [
    [
      "thisScreen",
      [{ category: null, articles: forPage.flatMap((slug) => listed.filter((one) => one.slug === slug)) }],
    ],
    ["guide", GUIDE.map((category) => ({ category, articles: inCategory(category) }))],
    ["trouble", [{ category: null, articles: inCategory("trouble") }]],
  ];
  return new Map(
    groups
      .map(([submenu, all]) => [submenu, all.filter(({ articles }) => articles.length)] as const)
      .filter(([, all]) => all.length),
  );
}
