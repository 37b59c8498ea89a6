import titles from "help-data:titles";
import type { AppLocale } from "../lib/locales";
import type { HelpCategory, HelpSlug } from "./categories";

export interface ListedHelpArticle {
  slug: HelpSlug;
  category: HelpCategory;
  title: string;
}

/** The articles that can be read in a language, in the order of the help. */
export const listHelpArticles = (locale: AppLocale): readonly ListedHelpArticle[] => titles[locale];
