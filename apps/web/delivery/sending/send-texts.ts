/** Each place is spoken of in its own words. */
export type SendTexts = "slackModal" | "driveModal" | "notionModal" | "zohoModal" | "dropboxModal";
