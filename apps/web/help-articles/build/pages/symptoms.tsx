import { helpArticlePath } from "../../../lib/paths";
import type { ArticleBlock, ArticleSymptom } from "../article";
import { Anchors } from "./anchors";
import { Figure } from "./figure";
import type { HelpContext } from "./help-context";
import { LinkedText } from "./linked-text";
import { Messages } from "./messages";
import { Section } from "./section";
import { Walkthrough } from "./walkthrough";

interface SymptomsProps {
  help: HelpContext;
  block: ArticleBlock & { type: "symptoms" };
}

/** Problems with their remedies, to be found by what the screen shows. */
export function Symptoms({ help, block: { aliases, before, symptoms, after } }: SymptomsProps) {
  const { t } = help;
  const titleOf = (id: string) => symptoms.find((symptom) => symptom.id === id)?.title ?? "";
  return (
    <>
      <nav id="symptoms" className="contents">
        <Anchors ids={aliases} />
        <h2>{t("help.symptoms.ask")}</h2>
        <ul>
          {symptoms.map(({ id, title }) => (
            <li key={id}>
              <a href={`#${id}`}>{title}</a>
            </li>
          ))}
        </ul>
      </nav>
      {before.map((section) => (
        <Section key={section.id} section={section} />
      ))}
      {symptoms.map((symptom) => (
        <Symptom key={symptom.id} {...{ help, symptom, titleOf }} />
      ))}
      {after.map((section) => (
        <Section key={section.id} section={section} />
      ))}
    </>
  );
}

/** More messages would push the remedy out of sight. */
const AT_ONCE = 2;

interface SymptomProps {
  help: HelpContext;
  symptom: ArticleSymptom;
  titleOf: (symptom: string) => string;
}

function Symptom({ help, symptom, titleOf }: SymptomProps) {
  const { t } = help;
  const { id, aliases, title, messages, walkthrough, fix, others, desktop } = symptom;
  return (
    <section id={id} className="symptom">
      <Anchors ids={aliases} />
      <h2>{title}</h2>
      <Messages help={help} messages={messages.slice(0, AT_ONCE)} />
      {messages.length > AT_ONCE && (
        <details>
          <summary>{t("help.symptoms.more", { count: messages.length - AT_ONCE })}</summary>
          <Messages help={help} messages={messages.slice(AT_ONCE)} />
        </details>
      )}
      {walkthrough && <Walkthrough {...{ help, walkthrough, id }} level={3} />}
      {fix.length > 0 && (
        <ol className="steps">
          {fix.map((line) => (
            <li key={line}>
              <LinkedText text={line} />
            </li>
          ))}
        </ol>
      )}
      {desktop.length > 0 && (
        <>
          <h3>{t("help.symptoms.desktop")}</h3>
          {desktop.map(({ label, text, figure }) => (
            <div key={text}>
              <p>
                {label && <b>{label}: </b>}
                <LinkedText text={text} />
              </p>
              {figure && <Figure figure={figure} />}
            </div>
          ))}
        </>
      )}
      {others.length > 0 && (
        <>
          <h3>{t("help.symptoms.others")}</h3>
          <dl>
            {others.map((other) => (
              <div key={other.message}>
                <dt>
                  <Anchors ids={other.aliases} />
                  {t("help.symptoms.quote", { message: other.message })}
                </dt>
                <dd>
                  <LinkedText text={other.fix} />
                </dd>
              </div>
            ))}
          </dl>
        </>
      )}
      <Still {...{ help, symptom, titleOf }} />
    </section>
  );
}

/** Where to go when nothing of this has helped */
function Still({ help: { locale, t, articles }, symptom: { still }, titleOf }: SymptomProps) {
  const article = articles.find(({ slug }) => slug === still.article);
  return (
    <p className="still">
      <b>{t("help.symptoms.still")}</b> {still.text}{" "}
      {still.symptom && (
        <a href={`#${still.symptom}`}>{t("help.symptoms.seeSymptom", { symptom: titleOf(still.symptom) })}</a>
      )}
      {article && (
        <a href={helpArticlePath(locale, article.slug, still.section)}>
          {t("help.symptoms.seeArticle", { article: article.title })}
        </a>
      )}
    </p>
  );
}
