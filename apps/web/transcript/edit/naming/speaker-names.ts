const BLANKS =
  "\\u0009-\\u000D\\u001C-\\u0020\\u0085\\u00A0\\u1680\\u2000-\\u200A\\u2028\\u2029\\u202F\\u205F\\u3000";
const OUTER_BLANKS = new RegExp(`^[${BLANKS}]+|[${BLANKS}]+$`, "g");
const ALL_BLANKS = new RegExp(`[${BLANKS}\\uFEFF]`, "g");
/** Control and format characters, line and paragraph separators */
const UNSEEN = /[\p{Cc}\p{Cf}\p{Zl}\p{Zp}]/u;

export const SPEAKER_NAME_MAX_CODE_POINTS = 40;

/** Names are the same when their keys are: case and blanks don't count. */
export const speakerNameKey = (name: string): string => name.toLowerCase().replace(ALL_BLANKS, "");

export interface CheckedName {
  name: string;
  problem: "characters" | "long" | null;
}

export function checkSpeakerName(text: string): CheckedName {
  const name = text.replace(OUTER_BLANKS, "");
  if (name === "" || UNSEEN.test(name)) return { name, problem: "characters" };
  return { name, problem: [...name].length > SPEAKER_NAME_MAX_CODE_POINTS ? "long" : null };
}
