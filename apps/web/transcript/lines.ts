import type { TranscriptCardMode } from "./display";

/** What was said between two breaths, as pages show it. */
export interface LiveTranscriptLine {
  key: string;
  /** Its number in the stored transcript */
  seq?: number;
  /** The speech service's name for the voice; "" when unknown */
  speaker: string;
  text: string;
  translated: string | null;
  tStartMs: number | null;
  tEndMs: number | null;
  /** How cards were made when it arrived, and how often that had changed by then: a change never moves old lines. */
  presentationMode?: TranscriptCardMode;
  presentationEpoch?: number;
  /** From here on the speech service numbers the voices anew. */
  epochBoundary?: boolean;
  boundaryReason?: "auto_renew";
  /** Fetched from the service for a search result or a mark; the lines beside it may not be here. */
  isFetched?: true;
  /** A stretch of the meeting whose words are still to come. */
  isComing?: true;
}

export interface InterimDraft {
  text: string;
  speaker: string;
}

/** Words and their translation while both still change. */
export interface TranslationDraft {
  id: string;
  source: string;
  translated: string;
  speaker: string;
}

export const isBlank = (text: string | null | undefined): boolean => !text?.trim();
