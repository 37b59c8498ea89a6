import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { type AppLocale, appLocales } from "../../lib/locales";
import { HELP_CATEGORIES, type HelpCategory, type HelpSlug } from "../categories";
import type { Article } from "./article";
import { buildArticle } from "./build-article";
import { readWords } from "./read-words";
import type { Structure } from "./structure";

const ROOT = join(import.meta.dirname, "..");
const ENTRIES = Object.entries(HELP_CATEGORIES).flatMap(([category, slugs]) =>
  slugs.map((slug) => ({ category: category as HelpCategory, slug: slug as HelpSlug })),
);

/** Every article in every language. A text that disagrees with its structure or with the screens is an error. */
export function readArticles(): Record<AppLocale, Article[]> {
  const faults: string[] = [];
  const articles = Object.fromEntries(appLocales.map((locale) => [locale, readLocale(locale, faults)]));
  if (faults.length) throw new Error(`The help articles don't fit:\n${faults.join("\n")}`);
  return articles as Record<AppLocale, Article[]>;
}

function readLocale(locale: AppLocale, faults: string[]): Article[] {
  const files = ENTRIES.map(({ category, slug }) => {
    const folder = join(ROOT, "articles", slug);
    const file = join(folder, `${locale}.md`);
    const report = (fault: string) =>
      faults.push(`apps/web/help-articles/articles/${slug}/${locale}.md: ${fault}`);
    const words = readWords(existsSync(file) ? readFileSync(file, "utf8") : "");
    for (const fault of words.faults) report(fault);
    const structure: Structure = JSON.parse(readFileSync(join(folder, "structure.json"), "utf8"));
    return { category, slug, report, structure, parts: words.parts };
  });
  const titles = new Map<string, string | undefined>(
    files.map(({ slug, parts }) => [slug, parts.get("")?.fields.get("title")]),
  );
  return files.map(({ category, slug, structure, parts, report }) =>
    buildArticle(slug, category, structure, { locale, parts, report, titleOf: (other) => titles.get(other) }),
  );
}
