import type { AppLocale } from "../../lib/locales";
import { helpArticlePath } from "../../lib/paths";
import type { HelpCategory, HelpSlug } from "../categories";
import { helpSearchSnippet } from "./help-search-snippet";
import { normalizeSearchText, type SourceRange } from "./normalize-search-text";
import type { HelpSearchIndex } from "./search-index";
import { searchTermGroups } from "./search-term-groups";

export interface HelpSearchHit {
  slug: HelpSlug;
  category: HelpCategory;
  title: string;
  /** Leads to the section that answers best */
  path: string;
  /** Its heading; the article as a whole has none */
  sectionTitle?: string;
  snippet: string;
  /** What was looked for, as places in the snippet */
  marks: SourceRange[];
}

/** Answers with the articles that fit best, the best one first; each is there once. */
export type HelpSearch = (query: string, limit?: number) => HelpSearchHit[];

const WEIGHTS = { title: 12, keywords: 8, sectionTitle: 6, text: 2 };
const WHOLE_QUERY_BONUS = 20;

export function createHelpSearch(index: HelpSearchIndex, locale: AppLocale): HelpSearch {
  const normalize = (text = "") => normalizeSearchText(text, locale);
  // Once here instead of with every key that is pressed.
  const places = index.articles.flatMap((article) => {
    const title = normalize(article.title);
    const keywords = normalize(article.keywords.join(" "));
    return article.sections.map((section) => ({
      article,
      section,
      fields: [
        { text: title, weight: WEIGHTS.title },
        { text: keywords, weight: WEIGHTS.keywords },
        { text: normalize(section.title), weight: WEIGHTS.sectionTitle },
        { text: normalize(section.text), weight: WEIGHTS.text },
      ],
    }));
  });

  const scoreOf = ({ fields }: (typeof places)[number], whole: string, groups: string[][]): number => {
    let score = 0;
    let matched = 0;
    for (const group of groups) {
      const found = fields.filter(({ text }) => group.some((word) => text.includes(word)));
      for (const { weight } of found) score += weight;
      if (found.length) matched += 1;
    }
    const holdsWhole = fields.filter(({ text }) => text.includes(whole));
    for (const { weight } of holdsWhole) score += WHOLE_QUERY_BONUS + weight;
    return holdsWhole.length || matched >= Math.min(2, groups.length) ? score : 0;
  };

  return (query, limit = 8) => {
    const whole = normalize(query);
    if ([...whole.replaceAll(" ", "")].length < 2) return [];
    const groups = searchTermGroups(query, locale, index);
    const ranked = places
      .map((place) => ({ place, score: scoreOf(place, whole, groups) }))
      .filter(({ score }) => score > 0)
      .sort((a, b) => b.score - a.score);
    const best = new Map<string, (typeof places)[number]>();
    for (const { place } of ranked) if (!best.has(place.article.slug)) best.set(place.article.slug, place);
    return [...best.values()].slice(0, limit).map(({ article, section }) => ({
      slug: article.slug,
      category: article.category,
      title: article.title,
      path: helpArticlePath(locale, article.slug, section.id),
      ...(section.title && { sectionTitle: section.title }),
      ...helpSearchSnippet(
        [section.title, section.text].filter(Boolean).join(" — "),
        [whole, ...groups.flat()],
        locale,
      ),
    }));
  };
}
