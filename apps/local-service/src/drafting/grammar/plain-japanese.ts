/** Polite stems that end like a five-row verb but only take る. */
const ONE_ROW_STEM = /(?:でき|起き|降り|借り|足り|過ぎ|落ち|感じ|[てで](?:い|み))$/;
/** 「直し」「出し」: a single kanji before し is a verb of its own; 「公開し」「テストし」 is a noun with する. */
const VERB_IN_SU = /(?:^|[^\p{Script=Han}])\p{Script=Han}し$/u;

const FIVE_ROWS: Record<string, { dictionary: string; past: string }> = {
  い: { dictionary: "う", past: "った" },
  き: { dictionary: "く", past: "いた" },
  ぎ: { dictionary: "ぐ", past: "いだ" },
  ち: { dictionary: "つ", past: "った" },
  に: { dictionary: "ぬ", past: "んだ" },
  び: { dictionary: "ぶ", past: "んだ" },
  み: { dictionary: "む", past: "んだ" },
  り: { dictionary: "る", past: "った" },
};

const fromStem = (stem: string, form: "dictionary" | "past"): string => {
  const past = form === "past";
  if (stem.endsWith("し"))
    return past ? `${stem}た` : `${stem.slice(0, -1)}${VERB_IN_SU.test(stem) ? "す" : "する"}`;
  const row = ONE_ROW_STEM.test(stem) ? undefined : FIVE_ROWS[stem.slice(-1)];
  return row ? stem.slice(0, -1) + row[form] : stem + (past ? "た" : "る");
};

/** 「来週、公開します」 → 「来週、公開する」: minutes are written in the plain form. */
export const plainJapanese = (sentence: string): string => {
  const verb = /^(.+?)(ませんか|ません|ましょう|ました|ます)(か?)$/u.exec(sentence);
  if (verb) {
    const [, stem = "", ending = "", question = ""] = verb;
    if (ending === "ません") return sentence;
    return fromStem(stem, ending === "ました" ? "past" : "dictionary") + question;
  }
  return sentence.replace(/(?:でしょう|です)(か?)$/u, "$1").replace(/でした$/u, "だった");
};
