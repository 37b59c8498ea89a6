import { itemDescription } from "@rurove/api-client/item-description";
import { plainText } from "../documents/plain-text";
import type { MinutesItem } from "../drafting/minutes-item";
import { plainMinutes } from "../drafting/plain-minutes";
import { markerOf } from "../drafting/spoken-line";
import { vocabularyOf } from "../drafting/vocabulary";
import { spokenLines } from "../rules/transcript/spoken-lines";
import type { FileContent, IssueContent } from "../store/records/deliveries";
import type { Minutes } from "../store/records/minutes";

/** The minutes where they become a page, a note or a post: the bare words, without the marks of a file. */
export const minutesWords = ({ body_markdown, language }: Minutes): string =>
  plainText(plainMinutes(body_markdown, language), vocabularyOf(language));

/** What was said, in the language it was said in. */
const transcriptText = ({ transcript, language }: Minutes): string =>
  spokenLines(transcript, vocabularyOf(language))
    .map((line) => [markerOf(line), `${line.speaker}: ${line.quote}`].filter(Boolean).join(" "))
    .join("\n");

/** What goes out in one file, page, note or post; later changes of the meeting don't reach it. */
export function fileContent(
  minutes: Minutes,
  { kind, file_name, format = null, recording_id = null }: Pick<FileContent, "kind"> & Partial<FileContent>,
): FileContent {
  const texts = {
    minutes: () =>
      file_name ? plainMinutes(minutes.body_markdown, minutes.language) : minutesWords(minutes),
    transcript: () => transcriptText(minutes),
    audio: () => null,
  };
  return {
    kind,
    file_name: file_name ?? null,
    format,
    recording_id,
    title: minutes.title,
    text: texts[kind](),
  };
}

export const issueContent = (
  item: MinutesItem,
  { language }: Pick<Minutes, "language">,
  settings: Pick<IssueContent, "config" | "due_date">,
): IssueContent => ({
  kind: "issue",
  document_key: item.document_key,
  title: item.title,
  description: itemDescription(item, language),
  ...settings,
});
