import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { type AppLocale, appLocales } from "../../lib/locales";
import { HELP_CATEGORIES, type HelpCategory, type HelpSlug } from "../categories";
import type { Article } from "./article";
import { buildArticle } from "./build-article";
import { checkGuide, type Guide } from "./check-guide";
import { checkExplained } from "./explained-messages";
import { readPicture } from "./pictures";
import { readWords } from "./read-words";
import type { Structure } from "./structure";

export const ARTICLES = join(import.meta.dirname, "../articles");
const ENTRIES = Object.entries(HELP_CATEGORIES).flatMap(([category, slugs]) =>
  slugs.map((slug) => ({ category: category as HelpCategory, slug: slug as HelpSlug })),
);

/** Every article in every language. A text that disagrees with its structure or with the screens is an error. */
export function readArticles(): Record<AppLocale, Article[]> {
  const faults: string[] = [];
  for (const { slug } of ENTRIES)
    for (const fault of checkGuide(readStructure(slug), readGuide(slug), readGuide))
      faults.push(`apps/web/help-articles/articles/${slug}/guide.json: ${fault}`);
  const articles = Object.fromEntries(
    appLocales.map((locale) => [locale, readLocale(locale, faults)]),
  ) as Record<AppLocale, Article[]>;
  // Where words are missing, messages are too.
  if (faults.length === 0) faults.push(...checkExplained(articles.ja));
  if (faults.length) throw new Error(`The help articles don't fit:\n${faults.join("\n")}`);
  return articles;
}

const readStructure = (slug: string): Structure =>
  JSON.parse(readFileSync(join(ARTICLES, slug, "structure.json"), "utf8"));

/** An article without steps has none. */
function readGuide(slug: string): Guide {
  const file = join(ARTICLES, slug, "guide.json");
  return existsSync(file) ? JSON.parse(readFileSync(file, "utf8")) : {};
}

function readLocale(locale: AppLocale, faults: string[]): Article[] {
  const files = ENTRIES.map(({ category, slug }) => {
    const file = join(ARTICLES, slug, `${locale}.md`);
    const report = (fault: string) =>
      faults.push(`apps/web/help-articles/articles/${slug}/${locale}.md: ${fault}`);
    const words = readWords(existsSync(file) ? readFileSync(file, "utf8") : "");
    for (const fault of words.faults) report(fault);
    return { category, slug, report, structure: readStructure(slug), parts: words.parts };
  });
  const titles = new Map<string, string | undefined>(
    files.map(({ slug, parts }) => [slug, parts.get("")?.fields.get("title")]),
  );
  return files.map(({ category, slug, structure, parts, report }) =>
    buildArticle(slug, category, structure, {
      locale,
      parts,
      report,
      titleOf: (other) => titles.get(other),
      pictureOf: (shot) => readPicture(join(ARTICLES, slug, `${shot}.${locale}.webp`)),
    }),
  );
}
