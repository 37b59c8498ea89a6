import { helpArticlePath } from "../../../lib/paths";
import type { Article, ArticleBlock } from "../article";
import { ArticleList } from "./article-list";
import { ErrorIndex } from "./error-index";
import type { HelpContext } from "./help-context";
import { LinkedText } from "./linked-text";
import { Messages } from "./messages";
import { Section } from "./section";
import { Symptoms } from "./symptoms";
import { Walkthrough } from "./walkthrough";

export function ArticlePage({ help, article }: { help: HelpContext; article: Article }) {
  const { locale, t, articles } = help;
  const related = articles.filter(({ slug }) => article.related.includes(slug));
  const next = articles.find(({ slug }) => slug === article.next);
  const steps = article.blocks.flatMap((block) => (block.type === "walkthrough" ? block.steps : []));
  const titleOfStep = (id: string) => steps.find((step) => step.id === id)?.texts.title?.[0]?.text ?? "";
  return (
    <article>
      <p className="place">
        <a href={`/${locale}/help/category/${article.category}`}>
          {t(`help.categories.${article.category}`)}
        </a>
      </p>
      <h1>{article.title}</h1>
      <p className="summary">{article.summary}</p>
      <p className="facts">
        {t("help.article.minutes", { count: article.minutes })}
        {article.audience &&
          ` · ${t("help.article.audience", { audience: t(`help.audience.${article.audience}`) })}`}
      </p>
      {article.blocks.map((block, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they never move
        <Block key={index} help={help} block={block} titleOfStep={titleOfStep} />
      ))}
      <footer>
        {next && (
          <p>
            <b>{t("help.article.next")}</b> <a href={helpArticlePath(locale, next.slug)}>{next.title}</a>
          </p>
        )}
        {related.length > 0 && (
          <>
            <h2>{t("help.article.related")}</h2>
            <ArticleList help={help} articles={related} />
          </>
        )}
      </footer>
    </article>
  );
}

interface BlockProps {
  help: HelpContext;
  block: ArticleBlock;
  titleOfStep: (id: string) => string;
}

function Block({ help, block, titleOfStep }: BlockProps) {
  const { t } = help;
  switch (block.type) {
    case "need":
      return (
        <section id="prerequisites" className="need">
          <h2>{t("help.article.prerequisites")}</h2>
          <ul>
            {block.lines.map((line) => (
              <li key={line}>
                <LinkedText text={line} />
              </li>
            ))}
          </ul>
        </section>
      );
    case "walkthrough":
      return (
        <section id={block.id}>
          <h2>{block.heading ?? t("help.article.steps")}</h2>
          <Walkthrough help={help} walkthrough={block} id={block.id} level={3} />
        </section>
      );
    case "section":
      return <Section section={block} />;
    case "callout":
      return (
        <p className={`callout ${block.tone}`}>
          <LinkedText text={block.text} />
        </p>
      );
    case "result":
      return (
        <section id="result" className="result">
          <h2>{t("help.article.result")}</h2>
          <p>
            <LinkedText text={block.text} />
          </p>
        </section>
      );
    case "troubleshooting":
      return (
        <section className="troubleshooting">
          <h2>{t("help.article.troubleshooting")}</h2>
          {block.items.map(({ step, messages, ...item }) => (
            <Section
              key={item.id}
              section={item}
              level={3}
              messages={<Messages help={help} messages={messages} />}
            >
              {step && (
                <p>
                  <a href={`#${step}`}>{t("help.symptoms.seeSymptom", { symptom: titleOfStep(step) })}</a>
                </p>
              )}
            </Section>
          ))}
        </section>
      );
    case "symptoms":
      return <Symptoms help={help} block={block} />;
    case "error-index":
      return <ErrorIndex help={help} />;
  }
}
