import { helpArticlePath } from "../../../lib/paths";
import { type Article, isWritten } from "../article";
import type { HelpContext } from "./help-context";

/** Links to articles, without those that have only a summary yet. */
export function ArticleList({ help, articles }: { help: HelpContext; articles: readonly Article[] }) {
  return (
    <ul className="articles">
      {articles.filter(isWritten).map(({ slug, title, summary }) => (
        <li key={slug}>
          <a href={helpArticlePath(help.locale, slug)}>{title}</a>
          <p>{summary}</p>
        </li>
      ))}
    </ul>
  );
}
