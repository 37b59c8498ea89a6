import type { HelpCategory, HelpSlug } from "../../categories";

/** Articles that others have replaced, by the page where their readers go now. The help's own start page is "". */
export const HELP_REDIRECTS: Readonly<Record<string, HelpSlug | `category/${HelpCategory}` | "">> = {
  "getting-started": "first-minutes",
  "record-meeting": "record-online-meeting",
  "import-files": "import-audio",
  "review-minutes": "review-with-evidence",
  "sharing-export": "category/deliver",
  meetings: "find-meetings",
  templates: "choose-template",
  "follow-up-items": "find-follow-up-items",
  folders: "share-with-folder",
  "personal-settings": "category/settings",
  troubleshooting: "category/trouble",
  "intro-video": "",
  // For the admin of a new organization
  "start-guide/contract": "",
};
