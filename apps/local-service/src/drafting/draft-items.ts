import { byItemField } from "@rurove/api-client/item-fields";
import type { ItemType } from "@rurove/desktop-contract/paths";
import type { Cue } from "./grammar/grammar";
import { cueOf, firstGroup, grammarOf } from "./grammar/grammar-of";
import type { MinutesItem, WrittenField } from "./minutes-item";
import { type SpokenLine, sentencesOf } from "./spoken-line";

export interface DraftItem extends Pick<MinutesItem, "type" | "title" | WrittenField> {
  evidence: SpokenLine[];
}

/** From here on one clause has to do, and what is still too long is cut. */
const TITLE_LENGTH = 60;
const LONGEST_TITLE = 90;

/** The sentence of a line that does something; small talk around it is passed over. */
const readLine = (line: SpokenLine) => {
  const sentences = sentencesOf(line.text);
  const telling =
    sentences.findLast((sentence) => cueOf(sentence) && plain(sentence)) ?? sentences.at(-1) ?? "";
  const isUnsettled = sentences.some((sentence) => cueOf(sentence) === "unsettled");
  return { line, sentence: telling, cue: cueOf(telling), isUnsettled };
};
type ReadLine = ReturnType<typeof readLine>;

const plain = (sentence: string): string => grammarOf(sentence).toTitle(sentence);

/** The sentence, or of a long one the clause that matters. */
const titleOf = (sentence: string): string => {
  if (plain(sentence).length <= TITLE_LENGTH) return plain(sentence);
  const clauses = sentence.split(grammarOf(sentence).clauseEnd);
  const title = plain(clauses.find((clause) => cueOf(clause) === cueOf(sentence)) ?? sentence);
  if (title.length <= LONGEST_TITLE) return title;
  const cut = title.slice(0, LONGEST_TITLE - 1).replace(/[\uD800-\uDBFF]$/, "");
  return `${cut.replace(/(?<=.{30}) \S*$/u, "")}…`;
};

const asQuestion = (title: string): string => {
  const { questionEnd } = grammarOf(title);
  return title.endsWith(questionEnd) ? title : title + questionEnd;
};

const sees = (pattern: "person" | "due" | "directedTo", sentence: string): string | null =>
  firstGroup(grammarOf(sentence)[pattern], sentence);

const item = (type: ItemType, { sentence, line }: ReadLine, more: Partial<DraftItem> = {}): DraftItem => ({
  type,
  title: titleOf(sentence),
  detail: titleOf(sentence) === plain(sentence) ? "" : plain(sentence),
  ...byItemField(() => null),
  evidence: [line],
  ...more,
});

const TYPE_OF_STATEMENT: Partial<Record<Cue, ItemType>> = {
  requirement: "requirement",
  risk: "risk",
  remark: "other",
  unsettled: "open_question",
};

/**
 * Reads the lines in turn, each with the next speaker's answer: an accepted proposal is a decision, a question that
 * the answer leaves open stays open, one that it settles is no item at all.
 */
const readExchange = (said: ReadLine, before: ReadLine | undefined, answer: ReadLine | undefined) => {
  const { cue, sentence, line } = said;
  const accepted =
    answer !== undefined &&
    !answer.isUnsettled &&
    grammarOf(answer.line.text).agreement.test(answer.line.text);
  const both = answer ? [line, answer.line] : [line];

  switch (cue) {
    case null:
      return null;
    case "question":
    case "proposal": {
      if (accepted) {
        // Whoever agrees and asks for something in the same breath has begun the next exchange.
        const goesOn = answer.cue === "request";
        const title = (answer.cue && !goesOn && titleOf(answer.sentence)) || titleOf(sentence);
        return {
          item: item("decision", said, { title, owner_text: answer.line.speaker, evidence: both }),
          used: goesOn ? 1 : 2,
        };
      }
      const open = !answer || answer.isUnsettled || answer.cue === "question";
      if (cue === "proposal" || !open) return null;
      return {
        item: item("open_question", said, {
          title: asQuestion(titleOf(sentence)),
          detail: answer ? titleOf(answer.sentence) : "",
          directed_to_text: sees("directedTo", answer?.sentence ?? sentence),
          evidence: both,
        }),
        used: answer?.isUnsettled ? 2 : 1,
      };
    }
    case "change_request":
      return {
        item: item("change_request", said, {
          detail: accepted ? titleOf(answer.sentence) : "",
          evidence: accepted ? both : [line],
        }),
        used: accepted ? 2 : 1,
      };
    case "request":
    case "promise": {
      const taken = cue === "request" && (accepted || answer?.cue === "promise");
      const asked = cue === "request" ? sees("person", sentence) : null;
      return {
        item: item("task", said, {
          assignee_text: asked ?? (taken ? answer.line.speaker : line.speaker),
          due_text: sees("due", sentence) ?? (taken ? sees("due", answer.sentence) : null),
          evidence: taken ? both : [line],
        }),
        used: taken ? 2 : 1,
      };
    }
    case "decision": {
      const proposed = before?.cue === "proposal" && before.line.speaker !== line.speaker;
      return {
        item: item("decision", said, {
          owner_text: line.speaker,
          evidence: proposed ? [before.line, line] : [line],
        }),
        used: 1,
      };
    }
    default:
      return {
        item: item(TYPE_OF_STATEMENT[cue] ?? "other", said, {
          owner_text: cue === "remark" ? null : line.speaker,
          directed_to_text: cue === "unsettled" ? sees("directedTo", sentence) : null,
        }),
        used: 1,
      };
  }
};

/** What was decided, asked and promised, in the order in which it was said; a matter said twice counts once. */
export const draftItems = (lines: SpokenLine[]): DraftItem[] => {
  const read = lines.map(readLine);
  const found = new Map<string, DraftItem>();
  for (let index = 0; index < read.length; ) {
    const said = read[index] as ReadLine;
    const next = read[index + 1];
    const answer = next && next.line.speaker !== said.line.speaker ? next : undefined;
    const exchange = readExchange(said, read[index - 1], answer);
    const key = exchange && `${exchange.item.type} ${exchange.item.title}`;
    if (key && exchange.item.title && !found.has(key)) {
      // "Fix that by tomorrow" says nothing without the sentence before.
      const { title, detail } = exchange.item;
      const before = read[index - 1];
      const context = before && grammarOf(title).refersBack.test(title) ? titleOf(before.sentence) : "";
      found.set(key, { ...exchange.item, detail: detail || context });
    }
    index += exchange?.used ?? 1;
  }
  return [...found.values()];
};
