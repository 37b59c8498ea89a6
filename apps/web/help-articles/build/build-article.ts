import type { HelpCategory, HelpSlug } from "../categories";
import type {
  Article,
  ArticleBlock,
  ArticleFigure,
  ArticleMessage,
  ArticleSection,
  ArticleSymptom,
  ArticleWalkthrough,
} from "./article";
import { quoteMessage } from "./quote-message";
import type { Block, Figure, Note, Quoting, Structure, Symptom, Walkthrough } from "./structure";
import { takeWords, type WordsSource } from "./take-words";

type Taken = ReturnType<typeof takeWords>;

/** Joins what all languages share with the words of one. Whatever doesn't fit is reported. */
export function buildArticle(
  slug: HelpSlug,
  category: HelpCategory,
  structure: Structure,
  source: WordsSource,
): Article {
  const head = takeWords(source, "");
  const article = {
    locale: source.locale,
    slug,
    category,
    title: head.text("title"),
    summary: head.text("summary"),
    keywords: head.text("keywords").split(/[,、]\s*/),
    keywordsOf: new Map([...source.parts].map(([part, { fields }]) => [part, fields.get("keywords")])),
    minutes: structure.minutes,
    audience: structure.audience,
    related: structure.related as HelpSlug[],
    next: structure.next as HelpSlug | undefined,
    blocks: structure.blocks.map((block) => buildBlock(block, source)),
  };
  head.end();
  const known = new Set(["", ...structure.blocks.flatMap(partsOf)]);
  for (const part of source.parts.keys())
    if (!known.has(part)) source.report(`${part}: the structure has no such part`);
  return article;
}

/** Under which names the words of a block stand. */
function partsOf(block: Block): string[] {
  const ids = (all: readonly { id: string }[] = []) => all.map(({ id }) => id);
  switch (block.type) {
    case "walkthrough":
      return [block.id, ...ids(block.steps)];
    case "section":
      return [block.id];
    case "troubleshooting":
      return ids(block.items);
    case "symptoms":
      return ids([
        ...(block.before ?? []),
        ...block.symptoms.flatMap((symptom) => [symptom, ...(symptom.walkthrough?.steps ?? [])]),
        ...(block.after ?? []),
      ]);
    default:
      return [block.type];
  }
}

function buildBlock(block: Block, source: WordsSource): ArticleBlock {
  switch (block.type) {
    case "need": {
      const words = takeWords(source, "need");
      const lines = words.lines(block.lines);
      words.end(block.quotes);
      return { type: "need", lines };
    }
    case "walkthrough": {
      // One that asks nothing and has no heading has no words of its own.
      const words =
        block.heading || block.question || block.branches ? takeWords(source, block.id) : undefined;
      const heading = block.heading && words?.text("heading");
      const walkthrough = buildWalkthrough(block, words, source);
      words?.end();
      return { type: "walkthrough", id: block.id, ...(heading && { heading }), ...walkthrough };
    }
    case "section":
      return { type: "section", ...buildSection(block, source, block.heading ? "heading" : undefined) };
    case "callout":
    case "result": {
      const words = takeWords(source, block.type);
      const [text = ""] = words.lines(1);
      words.end(block.quotes);
      return block.type === "result" ? { type: "result", text } : { type: "callout", tone: block.tone, text };
    }
    case "troubleshooting":
      return {
        type: "troubleshooting",
        items: block.items.map(({ step, messages = [], ...item }) => ({
          ...buildSection(item, source, "problem"),
          messages: quoteMessages(item.id, messages, source),
          step,
        })),
      };
    case "symptoms":
      return {
        type: "symptoms",
        aliases: block.aliases ?? [],
        before: (block.before ?? []).map((note) => buildNote(note, source)),
        symptoms: block.symptoms.map((symptom) => buildSymptom(symptom, source)),
        after: (block.after ?? []).map((note) => buildNote(note, source)),
      };
    case "error-index":
      return block;
  }
}

function buildSection(
  { id, lines, figure, quotes }: { id: string; lines: number; figure?: Figure } & Quoting,
  source: WordsSource,
  titleField?: string,
): ArticleSection {
  const words = takeWords(source, id);
  const section = {
    id,
    ...(titleField && { title: words.text(titleField) }),
    lines: words.lines(lines),
    ...(figure && { figure: buildFigure(figure, words, source) }),
  };
  words.end(quotes);
  return section;
}

const buildFigure = (
  { shot, caption }: Figure,
  words: Taken,
  { pictureOf }: WordsSource,
  [altField, captionField] = ["alt", "caption"],
): ArticleFigure => ({
  picture: pictureOf(shot),
  alt: words.text(altField as string),
  ...(caption && { captionText: words.text(captionField as string) }),
});

function buildNote(note: Note, source: WordsSource): ArticleSection {
  if (!("shared" in note)) return buildSection(note, source, "heading");
  const words = takeWords(source, note.id);
  const section = { id: note.id, title: words.text("heading"), lines: [sharedAdvice(source)] };
  words.end();
  return section;
}

/** What to do when nothing has helped. */
const sharedAdvice = ({ locale }: WordsSource): string =>
  quoteMessage("help.symptoms.askSomebody", locale) ?? "";

function buildWalkthrough(
  { branches = [], question, steps }: Walkthrough,
  words: Taken | undefined,
  source: WordsSource,
): ArticleWalkthrough {
  return {
    ...(question && { question: words?.text("question") }),
    branches: branches.map(({ id, aliases = [] }) => ({
      id,
      // Links to a name that a part has as well mean the part.
      anchors: [id, ...aliases].filter((anchor) => !source.parts.has(anchor)),
      label: words?.text(`branch ${id}`) ?? "",
    })),
    steps: steps.map(({ id, aliases = [], fields, byBranch, quotes }) => {
      const taken = takeWords(source, id);
      const texts = Object.fromEntries(
        fields.map((field) => [
          field,
          taken.stepText(field, byBranch?.includes(field) ? branches : undefined),
        ]),
      );
      taken.end(quotes);
      return { id, aliases, texts };
    }),
  };
}

function buildSymptom(symptom: Symptom, source: WordsSource): ArticleSymptom {
  const { id, aliases = [], fix, still, others = [], desktop = [], walkthrough } = symptom;
  const words = takeWords(source, id);
  const built = {
    id,
    aliases,
    title: words.text("title"),
    messages: quoteMessages(id, symptom.messages, source),
    others: others.map((other, index) => ({
      aliases: other.aliases ?? [],
      messages: quoteMessages(id, other.messages, source),
      fix: words.text(`other ${index + 1}`),
    })),
    ...(walkthrough && { walkthrough: buildWalkthrough(walkthrough, words, source) }),
    fix: words.lines(fix?.lines ?? 0),
    desktop: buildDesktopNotes(desktop, words, source),
    still: {
      text: still.shared ? sharedAdvice(source) : words.text("still"),
      symptom: still.symptom,
      article: still.article,
      section: still.section,
    },
  };
  words.end(
    [symptom, ...others, ...desktop, still, ...(fix ? [fix] : [])].flatMap(({ quotes = [] }) => quotes),
  );
  return built;
}

function quoteMessages(part: string, messages: readonly string[], source: WordsSource): ArticleMessage[] {
  const pathsOf = new Map<string, string[]>();
  for (const message of messages) {
    const [path = "", ...values] = message.split(" ");
    const named = Object.fromEntries(values.map((value) => value.split("=")));
    const text = quoteMessage(path, source.locale, named);
    if (text) pathsOf.set(text, [...(pathsOf.get(text) ?? []), path]);
    else source.report(`${part}: nothing is called ${path}`);
  }
  return [...pathsOf].map(([text, paths]) => ({ text, paths }));
}

function buildDesktopNotes(
  desktop: NonNullable<Symptom["desktop"]>,
  words: Taken,
  source: WordsSource,
): ArticleSymptom["desktop"] {
  const figures = desktop.map(
    ({ figure }, index) =>
      figure && buildFigure(figure, words, source, [`alt ${index + 1}`, `caption ${index + 1}`]),
  );
  const notes = words.labelled("desktop", desktop.length);
  return notes.map((note, index) => ({ ...note, ...(figures[index] && { figure: figures[index] }) }));
}
