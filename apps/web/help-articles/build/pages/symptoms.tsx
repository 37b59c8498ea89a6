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
      <Messages help={help} messages={messages} />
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
          <h3>{t("help.symptoms.browser")}</h3>
        </>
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
      {others.length > 0 && (
        <>
          <h3>{t("help.symptoms.others")}</h3>
          {others.map((other) => (
            <div key={other.messages[0]?.text}>
              <Anchors ids={other.aliases} />
              <Messages help={help} messages={other.messages} />
              <p>
                <LinkedText text={other.fix} />
              </p>
            </div>
          ))}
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
