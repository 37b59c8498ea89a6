import { english } from "./english";
import type { Cue, Grammar } from "./grammar";
import { japanese } from "./japanese";
import { vietnamese } from "./vietnamese";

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
