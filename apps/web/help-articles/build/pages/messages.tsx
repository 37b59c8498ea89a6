import type { HelpContext } from "./help-context";

interface MessagesProps {
  help: HelpContext;
  messages: readonly string[];
  /** Where they are explained, if not here */
  href?: string;
}

/** What a screen says, word for word. */
export const Messages = ({ help: { t }, messages, href }: MessagesProps) => (
  <ul className="messages">
    {[...new Set(messages)].map((message) => {
      const quote = t("help.symptoms.quote", { message });
      return <li key={message}>{href ? <a href={href}>{quote}</a> : quote}</li>;
    })}
  </ul>
);
