import type { MessageCatalog } from "../../messages/catalog";
import { everyMessage } from "../../messages/every-message";
import type { Article, ArticleBlock, ArticleMessage } from "./article";
import { MESSAGES_TO_EXPLAIN } from "./messages-to-explain";

/** What an article explains: the messages that belong to a trouble, and where it tells the way out. */
export interface ExplainedTrouble {
  id: string;
  title: string;
  messages: ArticleMessage[];
}

export const troublesOf = ({ blocks }: Article): ExplainedTrouble[] =>
  blocks.flatMap(troublesIn).filter(({ messages }) => messages.length > 0);

function troublesIn(block: ArticleBlock): ExplainedTrouble[] {
  if (block.type === "troubleshooting")
    return block.items.map(({ id, title = "", messages }) => ({ id, title, messages }));
  if (block.type !== "symptoms") return [];
  return block.symptoms.map(({ id, title, messages, others }) => ({
    id,
    title,
    messages: [...messages, ...others.flatMap((other) => other.messages)],
  }));
}

/** Every message that is explained, with its article. */
export const explainedMessages = (articles: readonly Article[]): [message: string, article: Article][] =>
  articles.flatMap((article) =>
    troublesOf(article).flatMap(({ messages }) =>
      messages.flatMap(({ paths }) => paths.map((path): [string, Article] => [path, article])),
    ),
  );

/** All that a group of the catalogs holds; a message is its own. */
function messagesAt(path: string): string[] {
  let found: string | MessageCatalog | undefined = everyMessage.ja;
  for (const key of path.split(".")) found = typeof found === "object" ? found[key] : undefined;
  return typeof found === "object"
    ? Object.keys(found).flatMap((key) => messagesAt(`${path}.${key}`))
    : [path];
}

/** A message without a way out, and one with several: a link leads to one place only. */
export function checkExplained(articles: readonly Article[]): string[] {
  const explained = explainedMessages(articles);
  const placesOf = (message: string) =>
    explained.filter(([path]) => path === message).map(([, { slug }]) => slug);
  return [
    ...MESSAGES_TO_EXPLAIN.flatMap(messagesAt)
      .filter((message) => placesOf(message).length === 0)
      .map((message) => `no article explains ${message}`),
    ...[...new Set(explained.map(([message]) => message))]
      .filter((message) => placesOf(message).length > 1)
      .map((message) => `${message} is explained more than once: ${placesOf(message).join(", ")}`),
  ];
}
