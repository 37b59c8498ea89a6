import type { Grammar } from "./grammar";
import { plainJapanese } from "./plain-japanese";

const OPENING =
  /^(?:それでは|では|じゃあ|はい|ええ|いいえ|わかりました|承知しました|なるほど|そうですね|えっと|あの|ちょっと|お願いします)[、。\s]*/u;
/** What only wraps the matter: 「…、でよいですか」「…件は、田中さんにお願いします」「…、という話も出ています」. */
const WRAPPING =
  /(?:[、\s]*で(?:よい|いい|よろしい)です(?:か|ね)|(?:の)?件は、?.{0,14}お願いします|を?お願い(?:できますか|します)|[、\s]*という(?:話|声|意見).*)$/u;
const DAY =
  "(?:(?:来月|今月|\\d+月)?\\d+日|今日|本日|明日|明後日|今週|来週|再来週|今月|来月|月末|月初|年末|[月火水木金土日]曜日?)";
const PART_OF_DAY = "(?:の?(?:朝|午前|昼|午後|夕方|夜))?(?:の?\\d+時(?:\\d+分)?)?";

export const japanese: Grammar = {
  locale: "ja",
  cues: [
    ["requirement", /条件|必須|要件|なければな|必要があ/u],
    ["change_request", /[てで]ほしい|てもらいたい|要望/u],
    ["question", /[？?]$|か。?$/u],
    ["risk", /おそれ|心配|懸念|リスク|遅れ|間に合わな|足りな|にくい|しかな/u],
    ["unsettled", /未定|決められな|確認しないと|確認して返|持ち帰|か、という/u],
    [
      "decision",
      /決定|決ま[りっ]|決めま(?:した|しょう)|(?:こと|もの|完了|中止|延期)[にと]します|で進めま|合意/u,
    ],
    ["remark", /^次回|次の会議|という(?:話|声|意見)/u],
    ["request", /ください|お願い(?!してい)/u],
    ["proposal", /たいです|たいと思|いかがで|提案/u],
    ["decision", /ましょう。?$/u],
    [
      "promise",
      /(?<!あり|[てで]い|でき|なり|思い|ござい|始め|終わり|終え|言い|わかり|もらい|おり|待ち|かかり|伸び|増え)ます。?$/u,
    ],
  ],
  agreement: /^(?:はい|ええ|わかりました|承知|了解|賛成|いいですね|そうですね|そうしましょう)|ましょう。?$/u,
  toTitle: (sentence) => {
    let rest = sentence.trim();
    while (OPENING.test(rest)) rest = rest.replace(OPENING, "");
    rest = rest
      .replace(/[。．？！?!]+$/u, "")
      .replace(WRAPPING, "")
      .replace(/私[がは]、?/u, "");
    return /^(?:そう|それで)/u.test(rest) ? "" : plainJapanese(rest);
  },
  keywords: (text) =>
    text
      .replace(new RegExp(DAY, "gu"), " ")
      .match(/[\p{Script=Katakana}\p{Script=Han}ー]{2,}|[A-Za-z][\w-]{2,}/gu) ?? [],
  person: /([\p{Script=Han}\p{Script=Katakana}ー・]{1,12})さん/u,
  directedTo: /([\p{Script=Han}\p{Script=Katakana}ー]{1,10}(?:さん)?)に(?:確認|聞|問い合わせ|相談)/u,
  due: new RegExp(`(${DAY}${PART_OF_DAY}(?:の?中(?=に))?)`, "u"),
};
