import type { Locale } from "@rurove/desktop-contract/paths";
import { english } from "./english";
import { japanese } from "./japanese";
import { vietnamese } from "./vietnamese";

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

const KANA_OR_HAN = /[\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Han}]/u;
const VIETNAMESE_LETTER = /[ăđơưạảấầẩẫậắằẳẵặẹẻẽếềểễệỉịọỏốồổỗộớờởỡợụủứừửữựỳỵỷỹ]/iu;

export const grammarOf = (text: string): Grammar =>
  KANA_OR_HAN.test(text) ? japanese : VIETNAMESE_LETTER.test(text) ? vietnamese : english;

export function cueOf(sentence: string): Cue | null {
  const { opening, passing, cues } = grammarOf(sentence);
  let rest = sentence;
  while (opening.test(rest)) rest = rest.replace(opening, "");
  return passing.test(rest) ? null : (cues.find(([, pattern]) => pattern.test(rest))?.[0] ?? null);
}

export const firstGroup = (pattern: RegExp, text: string): string | null =>
  pattern.exec(text)?.slice(1).find(Boolean)?.trim() ?? null;
