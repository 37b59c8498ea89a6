import { messageAnchor } from "../message-anchor";
import type { HelpSearchSection } from "../search/search-index";
import type {
  Article,
  ArticleBlock,
  ArticleMessage,
  ArticleSymptom,
  ArticleText,
  ArticleWalkthrough,
} from "./article";
import { withoutLinks } from "./links";
import { pageTexts } from "./page-texts";

/** The places of an article that can be found, with the words that the page shows there. */
export function searchSections({ locale, summary, blocks, keywordsOf }: Article): HelpSearchSection[] {
  const t = pageTexts(locale);
  const callouts = blocks.flatMap((block) => (block.type === "callout" ? [block.text] : []));
  const sections: HelpSearchSection[] = [
    { text: join([summary, ...callouts]) },
    ...blocks.flatMap((block) =>
      sectionsOf(block, {
        need: t("help.article.prerequisites"),
        result: t("help.article.result"),
      }),
    ),
  ];
  return sections.map((section) => ({
    ...section,
    text: withoutLinks(section.text),
    // Those of the article stand with its title.
    keywords: section.id && keywordsOf.get(section.id),
  }));
}

const join = (texts: readonly (string | undefined)[]): string => texts.filter(Boolean).join(" ");
const textOf = (text: ArticleText = []): string => join(text.map((one) => one.text));

function sectionsOf(block: ArticleBlock, headings: Record<"need" | "result", string>): HelpSearchSection[] {
  switch (block.type) {
    case "need":
      return [{ id: "prerequisites", title: headings.need, text: join(block.lines) }];
    case "result":
      return [{ id: "result", title: headings.result, text: block.text }];
    case "walkthrough":
      return stepsOf(block);
    case "section":
      return [{ id: block.id, title: block.title, text: join(block.lines) }];
    case "troubleshooting":
      return block.items.map(({ id, title, lines, messages }) => ({
        id,
        title,
        text: join([...messages.map(({ text }) => text), ...lines]),
        ...searchMessages(messages),
      }));
    case "symptoms":
      return [
        ...[...block.before, ...block.after].map(({ id, title, lines }) => ({
          id,
          title,
          text: join(lines),
        })),
        ...block.symptoms.map((symptom) => ({
          id: symptom.id,
          title: symptom.title,
          text: textOfSymptom(symptom),
          ...searchMessages([...symptom.messages, ...symptom.others.flatMap(({ messages }) => messages)]),
        })),
      ];
    default:
      return [];
  }
}

const stepsOf = ({ steps }: ArticleWalkthrough): HelpSearchSection[] =>
  steps.map(({ id, texts: { title, ...texts } }) => ({
    id,
    title: title?.[0]?.text,
    text: join(Object.values(texts).map(textOf)),
  }));

const searchMessages = (messages: readonly ArticleMessage[]): Pick<HelpSearchSection, "messages"> =>
  messages.length > 0
    ? { messages: messages.map(({ paths: [path = ""], text }) => ({ id: messageAnchor(path), text })) }
    : {};

/** First what the screen says: that is what people type. */
const textOfSymptom = ({ messages, others, walkthrough, fix, desktop }: ArticleSymptom): string =>
  join([
    ...messages.map(({ text }) => text),
    ...others.flatMap((other) => [...other.messages.map(({ text }) => text), other.fix]),
    ...(walkthrough ? stepsOf(walkthrough).flatMap(({ title, text }) => [title, text]) : []),
    ...fix,
    ...desktop.map(({ text }) => text),
  ]);
