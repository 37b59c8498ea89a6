import type { HelpCategory } from "../../categories";
import { ArticleList } from "./article-list";
import type { HelpContext } from "./help-context";

export function CategoryPage({ help, category }: { help: HelpContext; category: HelpCategory }) {
  const { t } = help;
  return (
    <>
      <h1>{t(`help.categories.${category}`)}</h1>
      <p className="summary">{t(`help.categoryDescriptions.${category}`)}</p>
      <ArticleList help={help} articles={help.articles.filter((article) => article.category === category)} />
    </>
  );
}
