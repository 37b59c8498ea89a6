import type { HelpCategory, HelpSlug } from "../categories";

/** A place in an article that can be found and linked to. */
export interface HelpSearchSection {
  /** Its anchor on the page; the article itself has none */
  id?: string;
  title?: string;
  text: string;
  /** What members call the matter */
  keywords?: string;
  /** Those of the screens that it explains, each with its own anchor */
  messages?: readonly { id: string; text: string }[];
}

export interface HelpSearchArticle {
  slug: HelpSlug;
  category: HelpCategory;
  title: string;
  keywords: readonly string[];
  /** First the article as a whole, then its sections as the page shows them */
  sections: readonly HelpSearchSection[];
}

/** All that a search in one language needs. */
export interface HelpSearchIndex {
  articles: readonly HelpSearchArticle[];
  /** Groups of words that mean the same */
  synonyms: readonly (readonly string[])[];
  /** Words that say nothing about what is looked for */
  stopWords: readonly string[];
}
