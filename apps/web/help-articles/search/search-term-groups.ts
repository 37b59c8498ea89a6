import type { AppLocale } from "../../lib/locales";
import { normalizeSearchText } from "./normalize-search-text";
import type { HelpSearchIndex } from "./search-index";

/** What a query asks for: groups of spellings, of which one is enough. */
export function searchTermGroups(
  query: string,
  locale: AppLocale,
  { synonyms, stopWords }: Pick<HelpSearchIndex, "synonyms" | "stopWords">,
): string[][] {
  const whole = normalizeSearchText(query, locale);
  const known = synonyms
    .map((group) => [...new Set(group.map((word) => normalizeSearchText(word, locale)))])
    .filter((group) => group.some((word) => whole.includes(word)));
  const ignored = new Set(stopWords.map((word) => normalizeSearchText(word, locale)));
  const words = [...new Intl.Segmenter(locale, { granularity: "word" }).segment(query)]
    .filter(({ isWordLike }) => isWordLike)
    .map(({ segment }) => normalizeSearchText(segment, locale))
    .filter((word) => word.length >= 2 && !ignored.has(word))
    .filter((word) => !known.some((group) => group.some((member) => member.includes(word))));
  const groups = [...known, ...[...new Set(words)].map((word) => [word])];
  return groups.length ? groups : [[whole]];
}
