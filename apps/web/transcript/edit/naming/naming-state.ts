import type { Undo } from "../stored-transcript";

/** Who is being asked about: a card's speaker, or that of one sentence */
export interface SpeakerPick {
  /** The first sentence of the card, or the sentence */
  anchor: string;
  isSentence: boolean;
  key: string;
  ids: readonly string[];
  scope: "paragraph" | "all";
  /** The card holds only some of what the speaker said. */
  isPart: boolean;
}

/** After a change to everything that a speaker said: it may have caught somebody else's sentences too. */
interface ApplyAllReminder {
  title: string;
  /** The speaker that the sentences have now */
  target: string;
  ids: readonly string[];
  undo: Undo | null;
  anchor: string;
}

/** Goes through the paragraphs that were changed. */
export interface SpeakerWalk {
  target: string;
  ids: ReadonlySet<string>;
  /** The first sentence of the card that is looked at; null before the first step */
  current: string | null;
}

export interface NamingState {
  picker: SpeakerPick | null;
  reminder: ApplyAllReminder | null;
  walk: SpeakerWalk | null;
}

export const CLOSED_NAMING: NamingState = { picker: null, reminder: null, walk: null };
