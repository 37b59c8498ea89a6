import { readFileSync } from "node:fs";
import { join } from "node:path";
import { type AppLocale, appLocales } from "../../lib/locales";
import type { ListedHelpArticle } from "../list-help-articles";
import type { HelpSearchIndex } from "../search/search-index";
import type { Article } from "./article";
import { explainedMessages } from "./explained-messages";
import { readArticles } from "./read-articles";
import { searchSections } from "./search-sections";

/** The content of the modules that the application imports as `help-data:…`. */
export function makeHelpData(name: string): unknown {
  const articles = readArticles();
  if (name === "titles")
    return Object.fromEntries(appLocales.map((locale) => [locale, titlesOf(articles[locale])]));
  if (name === "explained")
    return Object.fromEntries(explainedMessages(articles.ja).map(([message, { slug }]) => [message, slug]));
  const locale = appLocales.find((one) => name === `search-${one}`);
  if (!locale) throw new Error(`The help has no data called ${name}`);
  return searchIndexOf(articles[locale], locale);
}

const titlesOf = (articles: Article[]): ListedHelpArticle[] =>
  articles.map(({ slug, category, title }) => ({ slug, category, title }));

const searchIndexOf = (articles: Article[], locale: AppLocale): HelpSearchIndex => ({
  articles: articles.map((article) => ({
    slug: article.slug,
    category: article.category,
    title: article.title,
    keywords: article.keywords,
    sections: searchSections(article),
  })),
  synonyms: wordsIn(`${locale}.txt`).map((line) => line.split(", ")),
  stopWords: wordsIn("stop-words.txt").flatMap((line) => line.split(" ")),
});

const wordsIn = (file: string): string[] =>
  readFileSync(join(import.meta.dirname, "../search/words", file), "utf8")
    .trim()
    .split("\n");
