import { HELP_CATEGORIES } from "../../categories";
import { ArticleList } from "./article-list";
import type { HelpContext } from "./help-context";

const FAQ = ["audio", "screen", "playback", "access", "revise", "evidence"];
const NEWS = ["notetakerBot", "myList", "regenerate", "display", "send"];

export function HomePage({ help }: { help: HelpContext }) {
  const { locale, t, articles } = help;
  return (
    <>
      <h1>{t("help.home.title")}</h1>
      <p className="summary">{t("help.home.subtitle")}</p>
      {Object.keys(HELP_CATEGORIES).map((category) => (
        <section key={category}>
          <h2>
            <a href={`/${locale}/help/category/${category}`}>{t(`help.categories.${category}`)}</a>
          </h2>
          <ArticleList help={help} articles={articles.filter((article) => article.category === category)} />
        </section>
      ))}
      <section id="faq">
        <h2>{t("help.home.faq")}</h2>
        <dl>
          {FAQ.map((key) => (
            <div key={key}>
              <dt>{t(`help.faq.${key}.question`)}</dt>
              <dd>{t(`help.faq.${key}.answer`, { action: t("common.review.edit") })}</dd>
            </div>
          ))}
        </dl>
      </section>
      <section id="news">
        <h2>{t("help.home.news")}</h2>
        <ul>
          {NEWS.map((key) => (
            <li key={key}>{t(`help.news.${key}`)}</li>
          ))}
        </ul>
      </section>
    </>
  );
}
