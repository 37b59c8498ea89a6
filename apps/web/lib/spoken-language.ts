const SCRIPTS = [
  ["ja", /[\p{Script=Hiragana}\p{Script=Katakana}]/u],
  ["ko", /\p{Script=Hangul}/u],
  ["vi", /[ăđơưạảấầẩẫậắằẳẵặẹẻẽếềểễệỉịọỏốồổỗộớờởỡợụủứừửữựỳỵỷỹ]/i],
] as const;

/** Where the script tells. Screen readers speak by it, and Japanese breaks its lines by it. */
export const spokenLanguage = (text: string): string | undefined =>
  SCRIPTS.find(([, letters]) => letters.test(text))?.[0];
