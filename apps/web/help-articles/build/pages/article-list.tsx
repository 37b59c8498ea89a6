import { helpArticlePath } from "../../../lib/paths";
import type { Article } from "../article";
import type { HelpContext } from "./help-context";

export function ArticleList({ help, articles }: { help: HelpContext; articles: readonly Article[] }) {
  return (
    <ul className="articles">
      {articles.map(({ slug, title, summary }) => (
        <li key={slug}>
          <a href={helpArticlePath(help.locale, slug)}>{title}</a>
          <p>{summary}</p>
        </li>
      ))}
    </ul>
  );
}
