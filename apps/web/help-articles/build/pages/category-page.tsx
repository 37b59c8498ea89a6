import type { HelpCategory } from "../../categories";
import { isWritten } from "../article";
import { ArticleList } from "./article-list";
import type { HelpContext } from "./help-context";

export function CategoryPage({ help, category }: { help: HelpContext; category: HelpCategory }) {
  const { t } = help;
  const articles = help.articles.filter((article) => article.category === category);
  return (
    <>
      <h1>{t(`help.categories.${category}`)}</h1>
      <p className="summary">{t(`help.categoryDescriptions.${category}`)}</p>
      {articles.some(isWritten) ? (
        <ArticleList help={help} articles={articles} />
      ) : (
        <p>{t("help.category.empty")}</p>
      )}
    </>
  );
}
