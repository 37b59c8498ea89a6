import { helpArticlePath } from "../../../lib/paths";
import { messageAnchor } from "../../message-anchor";
import { troublesOf } from "../explained-messages";
import type { HelpContext } from "./help-context";

/** Every message that an article explains, as a way to its remedy. */
export const ErrorIndex = ({ help: { locale, t, articles } }: { help: HelpContext }) =>
  articles
    .map((article) => ({ ...article, troubles: troublesOf(article) }))
    .filter(({ troubles }) => troubles.length > 0)
    .map(({ slug, title, troubles }) => (
      <section key={slug}>
        <h2>{title}</h2>
        {troubles.map((trouble) => (
          <div key={trouble.id}>
            <h3>{trouble.title}</h3>
            <ul className="messages">
              {trouble.messages.map(({ paths: [path = ""], text }) => (
                <li key={path}>
                  <a href={helpArticlePath(locale, slug, messageAnchor(path))}>
                    {t("help.symptoms.quote", { message: text })}
                  </a>
                </li>
              ))}
            </ul>
          </div>
        ))}
      </section>
    ));
