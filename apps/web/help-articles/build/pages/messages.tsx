import { messageAnchor } from "../../message-anchor";
import type { ArticleMessage } from "../article";
import { Anchors } from "./anchors";
import type { HelpContext } from "./help-context";

interface MessagesProps {
  help: HelpContext;
  messages: readonly ArticleMessage[];
}

/** The style sheet hides the others. */
const AT_ONCE = 2;

/** What a screen says, word for word. The one that a link has led to stands first. */
export function Messages({ help: { t }, messages }: MessagesProps) {
  if (messages.length === 0) return null;
  return (
    <>
      <ul className="messages">
        {messages.map(({ paths, text }) => (
          <li key={text}>
            <Anchors ids={paths.map(messageAnchor)} />
            {t("help.symptoms.quote", { message: text })}
          </li>
        ))}
      </ul>
      {messages.length > AT_ONCE && (
        <details>
          <summary>{t("help.symptoms.more", { count: messages.length - AT_ONCE })}</summary>
        </details>
      )}
    </>
  );
}
