import { helpArticlePath } from "../../../lib/paths";
import type { HelpContext } from "./help-context";
import { Messages } from "./messages";

/** Every message that an article explains, as a way to its remedy. */
export const ErrorIndex = ({ help }: { help: HelpContext }) =>
  help.articles.flatMap(({ slug, title, blocks }) =>
    blocks.flatMap((block) =>
      block.type === "symptoms" ? (
        <section key={slug} className="messages-of">
          <h2>{title}</h2>
          {block.symptoms.map((symptom) => (
            <div key={symptom.id}>
              <h3>{symptom.title}</h3>
              <Messages
                help={help}
                href={helpArticlePath(help.locale, slug, symptom.id)}
                messages={[...symptom.messages, ...symptom.others.map(({ message }) => message)]}
              />
            </div>
          ))}
        </section>
      ) : (
        []
      ),
    ),
  );
