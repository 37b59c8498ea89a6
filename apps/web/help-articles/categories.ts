/** Every article that can be listed, in the order of the lists. */
export const HELP_CATEGORIES = {
  start: [
    "first-minutes",
    "invited-members",
    "forgot-password",
    "desktop-app",
    "desktop-app-update",
    "ai-minutes-principles",
    "screen-overview",
  ],
  record: [
    "record-online-meeting",
    "record-in-person",
    "import-audio",
    "import-transcript",
    "meeting-assistant",
    "live-translation",
    "mark-sentences",
    "pip-window",
    "pause-and-stop",
  ],
  minutes: [
    "review-with-evidence",
    "ai-assistant",
    "edit-minutes",
    "regenerate-minutes",
    "choose-template",
    "edit-transcript",
  ],
  deliver: [
    "approve-minutes",
    "send-menu",
    "download-minutes",
    "copy-to-chat-and-mail",
    "send-to-backlog-jira",
    "send-to-slack",
    "save-to-google-drive",
    "save-to-my-list",
    "revise-approved",
  ],
  find: ["find-meetings", "find-follow-up-items", "share-with-folder"],
  settings: [
    "language-and-theme",
    "minutes-defaults",
    "glossary",
    "connect-backlog-jira",
    "usage-and-credits",
    "notifications",
    "change-password",
  ],
  trouble: ["no-audio", "recording-stopped", "minutes-failed", "send-failed", "error-messages"],
  adopt: ["supported-environment"],
} as const;

export type HelpCategory = keyof typeof HELP_CATEGORIES;
export type HelpSlug = (typeof HELP_CATEGORIES)[HelpCategory][number];
