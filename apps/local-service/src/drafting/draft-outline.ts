import { isItemType } from "@rurove/api-client/minutes-profiles";
import { escapeWords } from "@rurove/api-client/typed-words";
import { findLines } from "./find-lines";
import { cueOf, firstGroup, grammarOf } from "./grammar/grammar-of";
import { joinSections } from "./markdown-sections";
import type { OutlineLine, OutlineSection } from "./read-template";
import { markerOf, type SpokenLine, sentencesOf } from "./spoken-line";
import { type Stretch, stretchesOf } from "./stretches";
import { inLanguage } from "./template-words";
import type { Vocabulary } from "./vocabulary";

/** What the minutes know about the meeting besides the words spoken in it. */
export interface MeetingFacts {
  title: string;
  date: string;
  participants: string[];
}

export interface DraftSource {
  facts: MeetingFacts;
  lines: SpokenLine[];
  detailed: boolean;
  words: Vocabulary;
}

const DATE_LABEL = /日時|日程|開催日|date|time|ngày/iu;
const NEXT_MEETING = /次回|next|tiếp theo|lần (?:sau|tới)/iu;
const PARTICIPANTS_LABEL = /^(?:参加者|出席者|participants|attendees|người tham gia)$/iu;
const TITLE_LABEL = /^(?:会議名|件名|meeting|title|cuộc họp)$/iu;

/** What somebody has said, behind the mark and the label of its line and before the way back to where it was said. */
const withSource = (before: string, said: string, lines: SpokenLine[]): string => {
  const marker = lines[0] && markerOf(lines[0]);
  const blank = /[。？！]$/u.test(said) ? "" : " ";
  return `${before}${escapeWords(said, !/[：:]\s*$/.test(before))}${marker ? blank + marker : ""} <!-- source: ${lines.map(({ id }) => id).join(", ")} -->`;
};

const informationValue = (label: string, { facts, words }: DraftSource): string => {
  if (PARTICIPANTS_LABEL.test(label))
    return facts.participants.join(words.listSeparator) || words.notRecorded;
  if (TITLE_LABEL.test(label)) return facts.title;
  return DATE_LABEL.test(label) ? facts.date : words.notRecorded;
};

const isRemark = ({ text }: SpokenLine): boolean =>
  sentencesOf(text).some((sentence) => cueOf(sentence) === "remark");

/** Fills one line of a member's own section with the sentence that speaks about it. */
const writtenLines = (section: OutlineSection, line: OutlineLine, source: DraftSource): string[] => {
  const { words, lines, detailed } = source;
  if (line.kind === "copied") return [line.text];
  if (line.kind === "pair") {
    const found = findLines(`${section.title} ${line.lead} ${line.hint}`, lines, detailed ? 6 : 3);
    return found.map((spoken) =>
      withSource(line.prefix, spoken.speaker + words.colon + spoken.text, [spoken]),
    );
  }
  const label = inLanguage(line.label, words.locale);
  const start = line.prefix + (label && label + words.colon);
  if (DATE_LABEL.test(line.label)) {
    const announced = NEXT_MEETING.test(section.title) ? lines.filter(isRemark) : [];
    const dated = [...announced, ...findLines(section.title, lines, lines.length)].flatMap((spoken) => {
      const due = firstGroup(grammarOf(spoken.text).due, spoken.text);
      return due ? [withSource(start, due, [spoken])] : [];
    });
    return [dated[0] ?? start + words.notRecorded];
  }
  const found = findLines(
    line.label || `${section.title} ${line.hint}`,
    lines,
    line.label || !detailed ? 1 : 3,
  );
  return found.length > 0
    ? found.map((spoken) => withSource(start, spoken.text, [spoken]))
    : [start + words.notRecorded];
};

/** The sentences that say most, in the order in which they were said. */
export const discussionOf = ({ lines }: Stretch, detailed: boolean): string[] => {
  const telling = [...lines].sort((a, b) => b.text.length - a.text.length).slice(0, detailed ? 6 : 3);
  return lines.filter((line) => telling.includes(line)).map((line) => withSource("- ", line.text, [line]));
};

const sectionBody = (section: OutlineSection, source: DraftSource, stretches: Stretch[]): string[] => {
  if (section.meaning === "agenda") return stretches.map(({ topic }) => `- ${escapeWords(topic, true)}`);
  if (section.meaning === "discussion") {
    return stretches.flatMap((stretch) => [
      `### ${escapeWords(stretch.topic)}`,
      ...discussionOf(stretch, source.detailed),
    ]);
  }
  if (section.meaning === "information") {
    return section.lines.map((line) =>
      line.kind === "written"
        ? `${line.prefix}${inLanguage(line.label, source.words.locale)}${source.words.colon}${escapeWords(informationValue(line.label, source))}`
        : line.kind === "copied"
          ? line.text
          : `${line.prefix}${source.words.notRecorded}`,
    );
  }
  return section.lines.flatMap((line) => writtenLines(section, line, source));
};

/** The template's sections in their order, filled from the transcript; the item sections are written afterwards. */
export const draftOutline = (sections: OutlineSection[], source: DraftSource): string => {
  const { facts, words, lines } = source;
  const stretches = stretchesOf(lines);
  return joinSections({
    head: `# ${escapeWords(facts.title)} ${words.minutes}`,
    sections: sections.map((section) => ({
      title:
        section.meaning === null
          ? inLanguage(section.title, words.locale)
          : isItemType(section.meaning)
            ? words.types[section.meaning]
            : words[section.meaning],
      body: isItemType(section.meaning) ? "" : sectionBody(section, source, stretches).join("\n"),
    })),
  });
};
