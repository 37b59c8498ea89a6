import { storedChoice, storedOption, storedSwitch } from "../lib/stored-choice";

/** Sizes in px */
export const LIVE_TRANSCRIPT_DISPLAY = {
  min: 10,
  max: 32,
  step: 2,
  default: 14,
  /** How much smaller words are than their translation */
  sourceOffset: 2,
} as const;

/** Whether small windows name the speakers. They are the same choice, whoever draws the window. */
export const smallWindowSpeakers = storedSwitch("dk.live.pipSpeakerLabels", false, {
  on: "shown",
  off: "hidden",
});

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

/** Null until somebody has chosen one. */
export const transcriptFontSize = storedChoice("dk.live.transcriptFontSize", (stored): number | null => {
  const { min, max, step } = LIVE_TRANSCRIPT_DISPLAY;
  const size = Number(stored || Number.NaN);
  return size >= min && size <= max && size % step === 0 ? size : null;
});

export const transcriptContent = storedOption(
  "dk.live.transcriptContent",
  ["bilingual", "translation"],
  "bilingual",
);
export const transcriptLayout = storedOption("dk.live.transcriptLayout", ["stacked", "columns"], "stacked");
export const transcriptCardMode = storedOption(
  "dk.live.transcriptCardMode",
  ["sentence", "paragraph"],
  "sentence",
);
