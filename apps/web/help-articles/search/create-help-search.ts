import type { AppLocale } from "../../lib/locales";
import { helpArticlePath } from "../../lib/paths";
import type { HelpCategory, HelpSlug } from "../categories";
import { findTypedMessage } from "./find-typed-message";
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
/** Whoever has a message on the screen needs its remedy before all else. */
const MESSAGE_BONUS = 150;

export function createHelpSearch(index: HelpSearchIndex, locale: AppLocale): HelpSearch {
  const normalize = (text = "") => normalizeSearchText(text, locale);
  // Once here instead of with every key that is pressed.
  const places = index.articles.flatMap((article) => {
    const title = normalize(article.title);
    const keywords = normalize(article.keywords.join(" "));
    return article.sections.map((section) => ({
      article,
      section,
      messages: (section.messages ?? []).map(({ id, text }) => ({ id, text: normalize(text) })),
      fields: [
        { text: title, weight: WEIGHTS.title },
        { text: keywords, weight: WEIGHTS.keywords },
        { text: normalize(section.title), weight: WEIGHTS.sectionTitle },
        { text: normalize(section.keywords), weight: WEIGHTS.keywords },
        { text: normalize(section.text), weight: WEIGHTS.text },
      ],
    }));
  });

  /** How well each place answers; 0 where it doesn't. What stands in few places says more than what stands in many. */
  const scoresOf = (whole: string, groups: string[][]): number[] => {
    const scores = places.map(() => 0);
    const matched = places.map(() => 0);
    const add = (words: string[], bonus: number, matches: number) => {
      const found = places.map(({ fields }) =>
        fields
          .filter(({ text }) => words.some((word) => text.includes(word)))
          .reduce((sum, { weight }) => sum + bonus + weight, 0),
      );
      const rarity = Math.log(1 + places.length / found.filter(Boolean).length);
      for (const [index, weight] of found.entries()) {
        if (!weight) continue;
        scores[index] = (scores[index] ?? 0) + weight * rarity;
        matched[index] = (matched[index] ?? 0) + matches;
      }
    };
    for (const group of groups) add(group, 0, 1);
    // Where all stands together, nothing else has to be found.
    add([whole], WHOLE_QUERY_BONUS, groups.length);
    return scores.map((score, index) => ((matched[index] ?? 0) >= Math.min(2, groups.length) ? score : 0));
  };

  return (query, limit = 8) => {
    const whole = normalize(query);
    if ([...whole.replaceAll(" ", "")].length < 2) return [];
    const groups = searchTermGroups(query, locale, index);
    const scores = scoresOf(whole, groups);
    const ranked = places
      .map((place, index) => {
        const message = findTypedMessage(place.messages, whole, groups);
        const bonus = message ? message.likeness * MESSAGE_BONUS : 0;
        return { ...place, message, score: (scores[index] ?? 0) + bonus };
      })
      .filter(({ score }) => score > 0)
      .sort((a, b) => b.score - a.score);
    const best = new Map<string, (typeof ranked)[number]>();
    for (const place of ranked) if (!best.has(place.article.slug)) best.set(place.article.slug, place);
    return [...best.values()].slice(0, limit).map(({ article, section, message }) => ({
      slug: article.slug,
      category: article.category,
      title: article.title,
      path: helpArticlePath(locale, article.slug, message?.id ?? section.id),
      ...(section.title && { sectionTitle: section.title }),
      ...helpSearchSnippet(
        [section.title, section.text].filter(Boolean).join(" — "),
        [whole, ...groups.flat()],
        locale,
      ),
    }));
  };
}
