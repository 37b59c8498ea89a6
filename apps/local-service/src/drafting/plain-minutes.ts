import { sectionMeaning } from "@rurove/api-client/minutes-profiles";
import { joinSections, splitSections } from "./markdown-sections";
import { type Vocabulary, vocabularyOf } from "./vocabulary";

const EVIDENCE_LINE = /^\s+- (?:根拠|Evidence|Căn cứ)[：:]/u;
const SOURCE_NOTE = /\s*(?:\[(?:\d{1,2}:\d{2}:\d{2}|L\d+)\]\s*(?:<!--.*?-->)?|<!--.*?-->)\s*$/u;

const saysNothing = (line: string, { none, notRecorded }: Vocabulary): boolean => {
  const value = line.replace(/^\s*- (?:[^：:]*[：:])?\s*/u, "");
  return value === none || value === notRecorded;
};

/** The text for people who may not read what was said: it is quoted below the items, and pointed to behind the lines. */
export const withoutEvidence = (markdown: string): string =>
  markdown
    .split("\n")
    .filter((line) => !EVIDENCE_LINE.test(line))
    // A line that is nothing but a note says what the section below it holds.
    .map((line) => line.replace(SOURCE_NOTE, "") || line)
    .join("\n");

/** The minutes as people pass them on: without evidence, times, comments, numbering and empty sections. */
export const plainMinutes = (markdown: string, language: string): string => {
  const words = vocabularyOf(language);
  const clean = (text: string) =>
    text
      .split("\n")
      .filter((line) => !EVIDENCE_LINE.test(line) && !saysNothing(line, words))
      .map((line) => line.replace(SOURCE_NOTE, "").replace(/^(\s*- )No\.\d+｜/u, "$1"))
      .join("\n")
      .replace(/\n{3,}/g, "\n\n")
      .trim();

  const { head, sections } = splitSections(markdown);
  return joinSections({
    head: clean(head),
    sections: sections
      .map(({ title, body }) => ({ title, body: clean(body) }))
      .filter(({ title, body }) => body !== "" || sectionMeaning(title) === "information"),
  });
};
