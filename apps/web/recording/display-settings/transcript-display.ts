/** Limits of the transcript's font size, in px. */
export const LIVE_TRANSCRIPT_DISPLAY = { min: 10, max: 32, step: 2, default: 12, phone: 14 } as const;

/** The original with its translation, or the translation alone */
export type TranscriptContent = "bilingual" | "translation";
/** The translation under its original or beside it */
export type TranscriptLayout = "stacked" | "columns";
/** A card for each sentence, or for all that somebody says at a stretch */
export type TranscriptCardMode = "sentence" | "paragraph";

/** How a member reads a live transcript. */
export interface DisplayPreferences {
  fontSize: number;
  contentMode: TranscriptContent;
  layout: TranscriptLayout;
  cardMode: TranscriptCardMode;
  /** Rises with every change of the card mode: what is on the screen already stays as it is */
  presentationEpoch: number;
}
