/** Polite stems that end like a five-row verb but only take る. */
const ONE_ROW_STEM = /(?:でき|起き|降り|借り|足り|過ぎ|落ち|感じ|[てで](?:い|み))$/;
/** 「直し」「増やし」: after a single kanji it is a verb of its own; 「公開し」「テストし」 is a noun with する. */
const VERB_IN_SU = /(?:^|[^\p{Script=Han}])\p{Script=Han}[かこやら]?し$/u;

interface Forms {
  dictionary: string;
  past: string;
  negative: string;
}

const FIVE_ROWS: Record<string, Forms> = {
  い: { dictionary: "う", past: "った", negative: "わない" },
  き: { dictionary: "く", past: "いた", negative: "かない" },
  ぎ: { dictionary: "ぐ", past: "いだ", negative: "がない" },
  ち: { dictionary: "つ", past: "った", negative: "たない" },
  に: { dictionary: "ぬ", past: "んだ", negative: "なない" },
  び: { dictionary: "ぶ", past: "んだ", negative: "ばない" },
  み: { dictionary: "む", past: "んだ", negative: "まない" },
  り: { dictionary: "る", past: "った", negative: "らない" },
};
const ONE_ROW: Forms = { dictionary: "る", past: "た", negative: "ない" };

const fromStem = (stem: string, form: keyof Forms): string => {
  if (/(?:^|[^\p{Script=Han}])あり$/u.test(stem) && form === "negative") return `${stem.slice(0, -2)}ない`;
  if (stem.endsWith("し")) {
    const isInSu = VERB_IN_SU.test(stem);
    if (form === "past") return `${stem}た`;
    if (form === "negative") return isInSu ? `${stem.slice(0, -1)}さない` : `${stem}ない`;
    return `${stem.slice(0, -1)}${isInSu ? "す" : "する"}`;
  }
  const row = ONE_ROW_STEM.test(stem) ? undefined : FIVE_ROWS[stem.slice(-1)];
  return row ? stem.slice(0, -1) + row[form] : stem + ONE_ROW[form];
};

/** 「って」 and 「んで」 have lost the last sound of the verb; the kanji before them tells it, else the commonest is taken. */
const LOST_SOUNDS: [RegExp, string][] = [
  [/行って$/u, "く"],
  [/(?:[使買払言思習洗誘扱伺]|手伝)って$/u, "う"],
  [/[待持立打]って$/u, "つ"],
  [/って$/u, "る"],
  [/[呼選運並遊飛学結]んで$/u, "ぶ"],
  [/んで$/u, "む"],
  [/いて$/u, "く"],
  [/いで$/u, "ぐ"],
];

/** 「見積もりを取って」 → 「見積もりを取る」: what is asked for, without the asking. */
export const fromTeForm = (text: string): string => {
  const done = text
    .replace(/をさせて$/u, "をして")
    .replace(/させて$/u, "して")
    .replace(/[てで]おいて$/u, (end) => end.charAt(0));
  // 「使わないで」 asks for nothing to be done; in 「つないで」 the ない belongs to the verb.
  if (/(?<!つ)ないで$/u.test(done)) return done.slice(0, -1);
  if (done.endsWith("して")) return fromStem(done.slice(0, -1), "dictionary");
  for (const [ending, sound] of LOST_SOUNDS) if (ending.test(done)) return done.slice(0, -2) + sound;
  return done.replace(/て$/u, "る");
};

/** 「来週、公開します」 → 「来週、公開する」: minutes are written in the plain form. */
export const plainJapanese = (sentence: string): string => {
  const verb = /^(.+?)(ませんか|ません|ましょう|ました|ます)(か?)$/u.exec(sentence);
  if (verb) {
    const [, stem = "", ending = "", question = ""] = verb;
    const form = ending === "ません" ? "negative" : ending === "ました" ? "past" : "dictionary";
    return fromStem(stem, form) + question;
  }
  return sentence.replace(/(?:でしょう|です)(か?)$/u, "$1").replace(/でした$/u, "だった");
};
