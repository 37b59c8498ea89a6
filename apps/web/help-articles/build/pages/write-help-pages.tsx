import { mkdir, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import type { ReactNode } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import { appLocales } from "../../../lib/locales";
import { HELP_CATEGORIES, type HelpCategory } from "../../categories";
import { copyPictures } from "../pictures";
import { ARTICLES, readArticles } from "../read-articles";
import { ArticlePage } from "./article-page";
import { CategoryPage } from "./category-page";
import { helpContext } from "./help-context";
import { HelpPage } from "./help-page";
import { HomePage } from "./home-page";
import { MissingPage } from "./missing-page";
import { readStyle } from "./read-style";
import { HELP_REDIRECTS } from "./redirects";

/** Writes every page of the help to where its address says: `/ja/help/no-audio` becomes `ja/help/no-audio.html`. */
export async function writeHelpPages(folder: string): Promise<void> {
  const all = readArticles();
  await mkdir(folder, { recursive: true });
  const write = async (path: string, page: ReactNode) => {
    const file = join(folder, `${path}.html`);
    await mkdir(dirname(file), { recursive: true });
    await writeFile(file, `<!doctype html>${renderToStaticMarkup(page)}`);
  };

  await writeFile(join(folder, "help.css"), readStyle(join(import.meta.dirname, "help.css")));
  await copyPictures(ARTICLES, folder);
  await Promise.all(
    appLocales.flatMap((locale) => {
      const help = helpContext(locale, all[locale]);
      const writeHelp = (path: string, title: string, content: ReactNode) =>
        write(`${locale}/help${path}`, <HelpPage {...{ help, title, path }}>{content}</HelpPage>);
      return [
        writeHelp("", help.t("help.home.title"), <HomePage help={help} />),
        // No address is its own: it answers for all that lead nowhere.
        write(
          `${locale}/missing`,
          <HelpPage help={help} title={help.t("common.pageStatus.notFoundTitle")} path="">
            <MissingPage help={help} />
          </HelpPage>,
        ),
        ...(Object.keys(HELP_CATEGORIES) as HelpCategory[]).map((category) =>
          writeHelp(
            `/category/${category}`,
            help.t(`help.categories.${category}`),
            <CategoryPage help={help} category={category} />,
          ),
        ),
        ...help.articles.map((article) =>
          writeHelp(`/${article.slug}`, article.title, <ArticlePage help={help} article={article} />),
        ),
        ...Object.entries(HELP_REDIRECTS).map(([slug, target]) =>
          write(
            `${locale}/help/${slug}`,
            <meta httpEquiv="refresh" content={`0; url=/${locale}/help${target && `/${target}`}`} />,
          ),
        ),
      ];
    }),
  );
}
