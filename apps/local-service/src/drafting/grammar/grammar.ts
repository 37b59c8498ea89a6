import type { Locale } from "@rurove/desktop-contract/paths";

/**
 * What a sentence does in a meeting.
 * "question", "proposal" and "request" wait for the next speaker: only the answer tells what came of them.
 */
export type Cue =
  | "requirement"
  | "change_request"
  | "decision"
  | "risk"
  | "unsettled"
  | "question"
  | "request"
  | "proposal"
  | "promise"
  | "remark";

/** How one language says that something is decided, asked, promised, by whom and until when. */
export interface Grammar {
  locale: Locale;
  /** Words at the beginning that say nothing themselves. */
  opening: RegExp;
  /** Sentences that open, close or accompany a meeting. */
  passing: RegExp;
  /** The first pattern that fits names the cue. */
  cues: [Cue, RegExp][];
  /** An answer that accepts what was asked or proposed just before. */
  agreement: RegExp;
  /** The sentence as a title: without opening words and polite ending. Empty when nothing is left. */
  toTitle: (sentence: string) => string;
  /** What a title ends with that asks something. */
  questionEnd: string;
  /** A title that is only understood with the sentence before it. */
  refersBack: RegExp;
  /** Where a long sentence can be taken apart. */
  clauseEnd: RegExp;
  /** The words by which a text is found, repeated as often as they are said. */
  keywords: (text: string) => string[];
  /** Things that a part of the meeting can be named after. */
  subjects: (text: string) => string[];
  /** First group = the person asked to do it. */
  person: RegExp;
  /** First group = whoever must be asked. */
  directedTo: RegExp;
  /** First group = the day or hour, as it was said. */
  due: RegExp;
}
