/** Each place is spoken of in its own words. */
export type DestinationTexts = "driveModal" | "notionModal" | "zohoModal" | "dropboxModal";
