const KANA = /[\u3040-\u30ff\u31f0-\u31ff\uff66-\uff9f]/u;

/** In this order where two are equally frequent. */
const CLASSES = {
  cjk: /[\u3040-\u30ff\u31f0-\u31ff\uff66-\uff9f\u3400-\u4dbf\u4e00-\u9fff]/gu,
  korean: /[\u1100-\u11ff\u3130-\u318f\uac00-\ud7af]/gu,
  thai: /[\u0e00-\u0e7f]/gu,
  cyrillic: /[\u0400-\u04ff]/gu,
  arabic: /[\u0600-\u06ff]/gu,
  devanagari: /[\u0900-\u097f]/gu,
  greek: /[\u0370-\u03ff]/gu,
  hebrew: /[\u0590-\u05ff]/gu,
  latin: /[A-Za-z\u00c0-\u024f\u1e00-\u1eff]/gu,
} as const;

export type Script = Exclude<keyof typeof CLASSES, "cjk"> | "japanese" | "chinese" | "vietnamese" | "none";

/** Letters that only Vietnamese has; â, ê, ô and ã, õ stand in other languages too. */
const VIETNAMESE_LETTER = /[ăđơưắằẳẵặấầẩẫậếềểễệốồổỗộớờởỡợứừửữựạẹịọụỵảẻỉỏủỷẽĩũỹ]/iu;
const VIETNAMESE_WORD_SHARE = 0.2;

/** The script that most of a text is written in. */
export function detectScript(text: string): Script {
  let most: keyof typeof CLASSES | null = null;
  let mostCount = 0;
  for (const [name, pattern] of Object.entries(CLASSES)) {
    const count = text.match(pattern)?.length ?? 0;
    if (count > mostCount) [most, mostCount] = [name as keyof typeof CLASSES, count];
  }
  if (!most) return "none";
  if (most === "cjk") return KANA.test(text) ? "japanese" : "chinese";
  return most === "latin" && isVietnamese(text) ? "vietnamese" : most;
}

function isVietnamese(text: string): boolean {
  const words = text
    .normalize("NFC")
    .split(/\s+/)
    .filter((word) => /\p{L}/u.test(word));
  const own = words.filter((word) => VIETNAMESE_LETTER.test(word));
  return words.length > 0 && own.length / words.length >= VIETNAMESE_WORD_SHARE;
}

const SCRIPTS: [languages: string, scripts: Script[]][] = [
  ["ja", ["japanese", "chinese"]],
  ["zh", ["chinese"]],
  ["ko", ["korean"]],
  ["vi", ["vietnamese", "latin"]],
  ["th", ["thai"]],
  ["ru uk bg be mk kk ky mn tg", ["cyrillic"]],
  ["sr", ["cyrillic", "latin"]],
  ["ar fa ur ps", ["arabic"]],
  ["hi mr ne", ["devanagari"]],
  ["el", ["greek"]],
  ["he yi", ["hebrew"]],
];

/** The scripts in which a language is written. */
export function scriptsForLanguage(code: string): readonly Script[] {
  const language = code.toLowerCase().split(/[-_]/, 1)[0] as string;
  return SCRIPTS.find(([languages]) => languages.split(" ").includes(language))?.[1] ?? ["latin"];
}
