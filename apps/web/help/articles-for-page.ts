import type { HelpSlug } from "../help-articles";
import { withoutLocale } from "../lib/locales";

const RECORD: HelpSlug[] = [
  "no-audio",
  "pip-window",
  "pause-and-stop",
  "record-online-meeting",
  "record-in-person",
  "live-translation",
  "mark-sentences",
  "ai-assistant",
];
const SOURCES: Record<string, HelpSlug[]> = {
  "upload-audio": ["import-audio", "no-audio"],
  "import-transcript": ["import-transcript"],
  "meeting-bot": ["meeting-assistant"],
};
const REVIEW: HelpSlug[] = [
  "review-with-evidence",
  "regenerate-minutes",
  "edit-transcript",
  "approve-minutes",
  "send-to-backlog-jira",
  "mark-sentences",
  "choose-template",
  "edit-minutes",
  "ai-assistant",
  "send-menu",
  "send-to-slack",
  "save-to-google-drive",
  "save-to-my-list",
  "copy-to-chat-and-mail",
  "download-minutes",
  "revise-approved",
];
const MEETINGS: HelpSlug[] = [
  "find-meetings",
  "record-online-meeting",
  "record-in-person",
  "import-audio",
  "import-transcript",
  "meeting-assistant",
];
const ANYWHERE: HelpSlug[] = ["first-minutes", "record-online-meeting"];

/** What helps on the page that is open, what is needed in a hurry first. */
export function articlesForPage(pathname: string, query: URLSearchParams): HelpSlug[] {
  const [, place, id, part] = withoutLocale(pathname).split("/");
  if (place === "items") return ["find-follow-up-items", "save-to-my-list"];
  if (place === "folders") return ["share-with-folder", "glossary"];
  if (place !== "meetings") return ANYWHERE;
  if (id === "new") return SOURCES[query.get("source") ?? ""] ?? RECORD;
  if (part === "review") return REVIEW;
  if (part === "bot") return ["meeting-assistant", "mark-sentences"];
  return MEETINGS;
}
